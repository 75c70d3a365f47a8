/*
 * Checks which links `readLink` accepts for the home page and what it makes of them; each row is
 * the part behind the scheme.
 */
import { sharePKMap } from '@/config/products/keyTables'
import { settings } from '@/config/settings'
import { readLink } from './homeLinks'

const scheme = 'TavemiSmartHome://'
const address = `${settings.downloadHost}/${settings.packageCode}`.toLowerCase()
const widgets = { page: 'WidgetList' }

// `home?action=…` is refused because text remains in front of the action's name. `constructor`
// must not match a property that the key table merely inherits.
test.each([
  ['action=widgetStateDevice', widgets],
  ['x=1&action=widgetManualScene', widgets],
  ['home?action=widgetStateDevice', undefined],
  ['action=other', undefined],
  [`${address}/?a=ds&code=AbC&p=3#intent;end`, { offer: { code: 'abc', productKey: sharePKMap[3] } }],
  [`${address}/?a=other&code=abc&p=3`, undefined],
  [`${address}/?a=ds&code=abc&p=999`, undefined],
  [`${address}/?a=ds&code=abc&p=constructor`, undefined],
  ['elsewhere/?a=ds&code=abc&p=3', undefined],
])('the link %s', (link, meaning) => expect(readLink(scheme + link)).toEqual(meaning))
