/*
 * Checks which servers a country leads to, with and without a stored country, a login or QA mode,
 * and how a host becomes an address. The inputs are shared state: `localStorage` holds the stored
 * country, while `ports`, `locale.current` and `globals.token` supply the rest. `beforeEach`
 * resets storage, QA mode and locale, but neither the token nor the template config, so the tests
 * that change those put them back.
 */
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import { rawTemplateConfig } from '@/config/templateConfig'
import { locale } from '@/platform/locale'
import { ports } from './ports'
import { ServiceManager } from './serviceManager'

beforeEach(() => {
  localStorage.clear()
  ports.isQAMode = () => false
  jest
    .spyOn(locale, 'current')
    .mockReturnValue({ languageTag: 'zh-CN', region: 'CN', timeZone: 'Asia/Shanghai' })
})

test.each([
  ['cn', false, 'cn'],
  ['XK', false, 'eu'],
  ['XK', true, 'euQA'],
  ['JP', false, 'us'],
] as const)('country %s with QA mode %s has the servers "%s"', async (country, qa, key) => {
  ports.isQAMode = () => qa
  // Not awaited yet: with a country given, `getServiceInfo` meets no `await` and has picked its
  // entry before the mode flips, so XK in QA mode stays "euQA".
  const servers = ServiceManager.getServiceInfo(country)
  // Switching QA mode right afterwards only counts for the next call.
  ports.isQAMode = () => !qa
  expect(await servers).toBe(settings.servers[key])
})

test('the stored country is preferred to the phone’s, and never overwritten', async () => {
  localStorage.setItem('countryCode', 'DE')
  expect(await ServiceManager.getCurrentCountry()).toEqual({ countryCode: 'DE', phoneCode: '+86' })
  expect(await ServiceManager.isInCN()).toBe(false)
  // Only the phone code is missing, so only that is written. It comes from the phone's country or
  // the fallback, not from the stored DE.
  await ServiceManager.initCountry()
  expect({ ...localStorage }).toEqual({ countryCode: 'DE', phoneCode: '+86' })
})

test.each([
  // Region of the phone's language, stored country code, whether somebody is logged in, region of the servers.
  ['', null, false, 'cn'],
  ['419', null, true, 'cn'],
  ['419', '419', false, 'cn'],
  ['', '', true, 'eu'],
  ['MX', null, false, 'us'],
  ['XK', null, false, 'eu'],
] as const)(
  'a phone in "%s" with "%s" stored, logged in: %s, uses the servers "%s"',
  async (region, kept, isLoggedIn, key) => {
    jest.mocked(locale.current).mockReturnValue({ languageTag: 'en', region, timeZone: 'Asia/Shanghai' })
    // With null the key stays absent, whereas "" is a stored value that is no country.
    if (kept !== null) localStorage.setItem('countryCode', kept)
    globals.token = isLoggedIn ? 'session' : undefined
    expect(await ServiceManager.getServiceKey()).toBe(key)
    // A session stays with the servers that it was opened on.
    globals.token = 'session'
    // In the row with "419" and no login, the first call has replaced the stored value, so logging
    // in afterwards doesn't lead to "eu".
    expect(await ServiceManager.getServiceKey()).toBe(key)
    globals.token = undefined
  },
)

test('addresses are encrypted except on this machine', async () => {
  const app = rawTemplateConfig.app!
  const at = async (host: string) => {
    app.cloudServiceInfo = { ...settings.servers.cn, siteInfo: host, fepApiInfo: host }
    return [await ServiceManager.getSiteApiUrl(), await ServiceManager.getFepUrl()]
  }
  try {
    expect(await at('site.example.com')).toEqual(Array(2).fill('https://site.example.com/'))
    // A name that merely begins with "localhost" isn't this machine, since the pattern must match
    // the whole host.
    expect(await at('localhost.example.com')).toEqual(Array(2).fill('https://localhost.example.com/'))
    expect(await at('127.0.0.1:8081')).toEqual(Array(2).fill('http://127.0.0.1:8081/'))
  } finally {
    // The override comes before any country, so leaving it would decide the servers for later
    // tests.
    delete app.cloudServiceInfo
  }
})
