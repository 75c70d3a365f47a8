/*
 * Runs the start-up steps in a fixed order, awaiting those that later ones build on and letting
 * slow ones run alongside. Listeners are registered first, then the crash reporter, the device
 * SDK, push and the log-in follow, and the splash screen is hidden on the way. Whatever must end
 * later (listeners, timers, reactions) goes into the caller's `cleanups`, so the caller decides
 * when it all stops. Work that can wait is put on two timers, after 1 and 5 seconds.
 */
import { Platform } from 'react-native'
import { appEvents } from '@/config/events'
import { globals, isLoggedIn } from '@/config/globals'
import { settings } from '@/config/settings'
import { crashReporter } from '@/platform/crashReporter'
import { keyValue } from '@/platform/keyValue'
import { push } from '@/platform/push'
import { splash } from '@/platform/splash'
import { systemBars } from '@/platform/systemBars'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { debugLog } from '@/services/debugLog'
import { PushManager } from '@/services/push/PushManager'
import { StatisticsUtil } from '@/services/statistics'
import { syncOnConnect } from '@/stores/deviceData/syncOnConnect'
import { stores } from '@/stores/registry'
import { setSentryUserInfo } from '@/stores/session'
import { sdkListenerInit } from './deviceEvents'
import { settleOpenPurchases } from './openPurchases'
import { loadLateOverlays } from './overlays'
import { initPumpIsland } from './pumpSurfaceCommands'
import { rootState } from './rootState'
import { type Cleanups, step } from './steps'

/** Milliseconds until further overlays are loaded, so that they don't delay the first page. */
const OVERLAYS_DELAY = 1000
const RELOAD_DELAY = 5000

/**
 * Used as a step, as an event handler and as a rejection handler, so several of these may call it
 * during one start.
 */
const hideSplash = () => step('splash', splash.hide)

/** Starts everything that sends data about the user or the phone to others. Called once the terms are accepted. */
export async function afterAgreeLicenseInit(hadDevices: boolean, cleanups: Cleanups) {
  // Listens before the SDK starts, which reports only once how each appliance is connected.
  await step('device events', () => cleanups.add(sdkListenerInit(hadDevices)))
  await step('device links', () => cleanups.add(syncOnConnect(stores)))
  // Comes before `PushManager.init` below, so that the switch is already on when push starts.
  if (Platform.OS === 'android') await step('push switch', () => push.setAuth(true))
  await step('crash reporter', startCrashReporter)
  // Not awaited: the steps below don't wait for the SDK. The listeners above must be in place by
  // now, or its first reports would be missed.
  void step('device SDK', () => stores.quenmarSdk.initWithCurrentLanguage())
  if (Platform.OS === 'android') await step('statistics', StatisticsUtil.init)
  cleanups.add(appEvents.on('hideSplashScreen', hideSplash))
  cleanups.add(appEvents.on('hideSplashAndShowLogin', hideSplash))
  await step('push', () => PushManager.init())
  void step('newer version', () => stores.upgrade.checkUpgrade())
  await prepareOneKeyLogin()
  appEvents.emit('startCheckNetWork', { haveAgreeFirstTimeLicense: true })
  void step('terms', () => globals.LicenseModal?.checkNewLicense())
  initEnd(cleanups)
}

function startCrashReporter() {
  crashReporter.start({
    address: settings.crashReporterAddress,
    environment: 'production',
    tracesSampleRate: 1,
  })
  void setSentryUserInfo()
}

/** The carrier's log-in page may open by itself: the splash screen stays until it is open or has failed to open. */
async function prepareOneKeyLogin() {
  // Here no page is going to open by itself, so the splash screen can go at once. The manager is
  // still initialised, with a callback that does nothing.
  if (isLoggedIn() || !OneKeyLoginManager.support) {
    void step('one-key log-in', () => OneKeyLoginManager.init(() => {}))
    await hideSplash()
    return
  }
  // A failure can arrive in two ways, as a callback without `success` or as a rejected promise,
  // and both must hide the splash screen or it would cover the app. The promise isn't awaited, so
  // the start goes on while the page opens.
  const opening = OneKeyLoginManager.init(({ success }) => {
    if (!success) void hideSplash()
  }, true)
  opening.catch(hideSplash)
}

function initEnd(cleanups: Cleanups) {
  cleanups.later(() => {
    void step('overlays', async () => rootState.addOverlays(await loadLateOverlays()))
    void step('debug log', () => debugLog.init(keyValue))
  }, OVERLAYS_DELAY)
  cleanups.later(() => {
    debugLog.log('主动刷新设备列表')
    void step('device list', () => stores.deviceList.getDeviceList(true))
    // Gives undefined on phones other than iPhones and in apps without a wallet, so `add` is then
    // called without a function.
    cleanups.add(settleOpenPurchases())
  }, RELOAD_DELAY)
  // Runs right away, before either timer above has fired: the late overlays and the fresh device
  // list aren't there yet.
  stores.appState.updateInit(true)
  if (Platform.OS === 'android')
    void step('navigation bar', () => systemBars.setNavigationBarColor('#FFFFFF'))
  void step('pump surface', () => cleanups.add(initPumpIsland(stores.pumpSurface)))
}
