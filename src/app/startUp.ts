import { runInAction, when } from 'mobx'
import { Platform } from 'react-native'
import { appEvents } from '@/config/events'
import { globals } from '@/config/globals'
import { getLanguageKey } from '@/config/i18n/locales'
import { loadLanguage } from '@/config/i18n/translate'
import { getTemplateConfig } from '@/config/templateConfig'
import { afterFrame } from '@/config/utils/frame'
import { createAppNavigator, readFirstPages } from '@/navigation/AppNavigator'
import { readAhead } from '@/navigation/screens'
import { publishToPanels } from '@/panel-kit/published/publish'
import { keyValue } from '@/platform/keyValue'
import { push } from '@/platform/push'
import { splash } from '@/platform/splash'
import { wechat } from '@/platform/wechat'
import { haveAgreeFirstTimeLicense } from '@/services/account/consent'
import { listenToLinks } from '@/services/homeLinks'
import { setServerInfo } from '@/services/locationService'
import { productService } from '@/services/products/productService'
import { isCountry, phoneCountry } from '@/services/regions'
import { uploadUserActive } from '@/services/rest/account'
import { RNQenUserManagerModule } from '@/services/sdk/bridge'
import { SecureStore } from '@/services/secureStore'
import { ServiceManager } from '@/services/serviceManager'
import { clearWidgetData } from '@/services/widgets/choices'
import { initCache } from '@/stores/persistence'
import { stores } from '@/stores/registry'
import { getToken, updateShortcutToken } from '@/stores/session'
import { loadAllFonts, loadFonts } from '@/theme/loadFonts'
import { ThemeManager } from '@/theme/ThemeManager'
import { afterAgreeLicenseInit } from './afterAgreeLicenseInit'
import { watchBluetoothPermission } from './bluetoothPermission'
import { developerPage } from './developerPage'
import { updateGeoTheme } from './locationTheme'
import { loadEarlyOverlays } from './overlays'
import { rootState } from './rootState'
import { Cleanups, step } from './steps'

const STORED = ['countryCode', 'languageKey', 'appState', 'devMode'] as const
type Stored = Partial<Record<(typeof STORED)[number], string | null>>

const MAX_RENDER_TIME = 3000
/** Gives the first page's own requests time before other pages are loaded ahead. */
const PRELOAD_DELAY = 3000

let preparation: ReturnType<typeof prepareFirstPage> | undefined

/** Reads the stored data and prepares the first page. It takes a moment, so it is called before anything is drawn. */
export function prepare() {
  preparation ??= prepareFirstPage()
  return preparation
}

async function prepareFirstPage() {
  // Set first, since a session can end at any time.
  globals.clearWidgetData = clearWidgetData
  // All stored data is read at the same time, and awaited where it is used. Nothing waits for a server.
  const fonts = step('fonts', loadFonts)
  const session = getToken()
  const pages = session.then((token) => step('pages', () => readFirstPages(Boolean(token))))
  const user = session.then(() => step('user', () => SecureStore.getItem('uid')))
  const settings = step('settings', () => keyValue.multiGet(STORED)).then((stored): Stored => stored ?? {})
  void settings.then(({ languageKey }) => loadLanguage(getLanguageKey(languageKey)))
  const records = [step('products', () => productService.init()), step('stores', () => initCache(stores))]
  if (Platform.OS === 'android') await step('push switch', () => push.setAuth(false))
  await step('theme', () => ThemeManager.init())

  const token = await session
  if (token) globals.token = token
  const stored = await settings
  await step('language', () => stores.language.restoreLanguage(stored.languageKey))
  await pages
  // Only the log-in page shows the country at once.
  if (!token) await step('country', () => setCountryCode(stored.countryCode))
  const AppNavigator = createAppNavigator(Boolean(token))
  // With the data of the last run, the first page is drawn completely at once.
  await Promise.all([fonts, ...records])
  const { haveUse } = await haveAgreeFirstTimeLicense()
  // For a logged-in user the splash screen disappears as soon as the first page has rendered.
  if (haveUse && token) rootState.onFirstPage = () => void step('splash', splash.hide)
  rootState.setNavigator((await developerPage()) ?? AppNavigator)
  return { token, user, stored, haveUse }
}

/** Starts the app; returns the function that stops what it has started. */
export function startUp() {
  const cleanups = new Cleanups()
  void init(cleanups)
  return () => cleanups.run()
}

async function init(cleanups: Cleanups) {
  cleanups.add(listenToLinks())
  const { token, user, stored, haveUse } = await prepare()
  preparation = undefined
  const hadDevices = stores.deviceList.data.length > 0
  await step('first page', () => when(() => rootState.isFirstPageDrawn, { timeout: MAX_RENDER_TIME }))
  await afterFrame()
  void loadAllFonts()
  publishToPanels()
  await beforeConsent(stored, cleanups, token, await user)
  if (haveUse) await afterAgreeLicenseInit(hadDevices, cleanups)
  else await askConsent(hadDevices, cleanups)
  cleanups.add(watchBluetoothPermission())
  // On phones the code of all pages is part of the app.
  if (Platform.OS === 'web') cleanups.later(() => void step('next pages', readAhead), PRELOAD_DELAY)
}

/** The steps after the first page that need no consent. */
async function beforeConsent(stored: Stored, cleanups: Cleanups, token?: string | null, uid?: string | null) {
  globals.initLog = rootState.initLog
  rootState.initLog(stored.devMode === 'true')
  ThemeManager.addListener(updateGeoTheme)
  cleanups.add(() => ThemeManager.removeListener(updateGeoTheme))
  if (token) await step('country', () => setCountryCode(stored.countryCode))
  void step('location service', setServerInfo)
  await step('location theme', updateGeoTheme)
  // If the session was renewed or ended meanwhile, the SDK and the shortcuts have been told of it already.
  const isCurrent = token === globals.token
  if (token && uid && isCurrent) {
    void step('SDK user', () => RNQenUserManagerModule.updateAuthorizeData({ uid, token }))
  }
  void step('WeChat', initWechat)
  void step('early overlays', async () => rootState.addOverlays(await loadEarlyOverlays()))
  void step('first country', ServiceManager.initCountry)
  if (!token) return
  if (isCurrent) void updateShortcutToken(token)
  if (!isQAMode(stored.appState)) void step('user active', () => uploadUserActive())
}

function initWechat() {
  const { appid = '', universalLink = '' } = getTemplateConfig().wallet?.wechat ?? {}
  return wechat.registerApp(appid, universalLink)
}

async function setCountryCode(stored?: string | null) {
  const { language } = stores
  const code = isCountry(stored) ? stored : phoneCountry()
  const { getCountryForCode } = await import('@/config/reference/countries')
  const phoneCode = getCountryForCode(language.key, code)?.phoneCode || '+86'
  runInAction(() => {
    language.country = code
    language.phoneCode = phoneCode
  })
}

function isQAMode(appState?: string | null) {
  try {
    return JSON.parse(appState ?? '').isQAMode === true
  } catch {
    return false
  }
}

/** Shows the terms; all the rest waits until the user agrees. */
async function askConsent(hadDevices: boolean, cleanups: Cleanups) {
  await step('splash', splash.hide)
  let agreed = false
  cleanups.add(
    appEvents.on('firstAgreeLicenseEvent', () => {
      if (agreed) return
      agreed = true
      void afterAgreeLicenseInit(hadDevices, cleanups)
    }),
  )
  const ask = () => {
    appEvents.emit('onCheckLicense', true)
    globals.LicenseModal?.checkLicense()
  }
  appEvents.emit('startCheckNetWork', {
    haveAgreeFirstTimeLicense: false,
    callback: ({ haveNetwork }) => {
      if (haveNetwork) ask()
      else cleanups.later(ask, Platform.OS === 'ios' ? 1000 : 500)
    },
  })
}
