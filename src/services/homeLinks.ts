import { observable, runInAction } from 'mobx'
import { sharePKMap } from '@/config/products/keyTables'
import { settings } from '@/config/settings'
import { appLife } from '@/platform/appLife'

const SCHEME = 'TavemiSmartHome://'
const WIDGET_ACTIONS = ['widgetControlDevice', 'widgetStateDevice', 'widgetManualScene']

/** An appliance that somebody shares by a link. */
export interface OfferedDevice {
  code: string
  productKey: string
}

export type HomeLink = { page: 'WidgetList' } | { offer: OfferedDevice }

/** Reads what a link asks of the home page; undefined when it is meant for another part of the app, or malformed. */
export function readLink(link: string): HomeLink | undefined {
  const action = link
    .replace(SCHEME, '')
    .split('&')
    .find((item) => item.includes('action='))
    ?.replace('action=', '')
  if (action !== undefined) return WIDGET_ACTIONS.includes(action) ? { page: 'WidgetList' } : undefined

  const address = `${settings.downloadHost}/${settings.packageCode}`.toLowerCase()
  if (!link.includes(address)) return undefined
  const [query] = link.toLowerCase().replace(`${SCHEME.toLowerCase()}${address}/?`, '').split('#intent')
  const { a, code, p = '' } = Object.fromEntries(new URLSearchParams(query))
  const productKey = Object.hasOwn(sharePKMap, p) && sharePKMap[p]
  return a === 'ds' && code && productKey ? { offer: { code, productKey } } : undefined
}

/** The latest link for the home page, kept until somebody has logged in and the page has handled it. */
export const openedLink = observable.box<HomeLink | undefined>(undefined, { deep: false })

/**
 * Puts links into `openedLink`, from the app's start on: they may come before anybody has logged in or agreed to the
 * terms. Returns the function that stops it.
 */
export function listenToLinks() {
  const keep = (text: string | null) => {
    const link = text ? readLink(text) : undefined
    if (link) runInAction(() => openedLink.set(link))
  }
  appLife.initialLink().then(keep, () => {})
  return appLife.onLink(keep)
}
