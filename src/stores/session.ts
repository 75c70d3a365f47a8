import { action } from 'mobx'
import { Platform } from 'react-native'
import { globals, isLoggedIn } from '@/config/globals'
import { getAppIDInfo, getTheme, supportWidget } from '@/config/templateAccess'
import { getTemplateConfig } from '@/config/templateConfig'
import { rgba2hex } from '@/config/utils/colours'
import { wait } from '@/config/utils/wait'
import { crashReporter } from '@/platform/crashReporter'
import { keyValue } from '@/platform/keyValue'
import { shortcuts } from '@/platform/shortcuts'
import { widgets } from '@/platform/widgets'
import { CONSENT_KEY } from '@/services/account/consent'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { debugLog } from '@/services/debugLog'
import { setServerInfo } from '@/services/locationService'
import { navigation } from '@/services/navigation'
import { clearPanelStorage } from '@/services/panels/panelStorage'
import { checkPushPermission } from '@/services/permissions/PermissionUtil'
import { ports } from '@/services/ports'
import { OLD_PUSH_BINDING, PushManager } from '@/services/push/PushManager'
import type { TokenInfo } from '@/services/request/types'
import { RNQenUserManagerModule } from '@/services/sdk/bridge'
import { SecureStore } from '@/services/secureStore'
import { ServiceManager } from '@/services/serviceManager'
import { saveStores } from './persistence'
import type { RootStores } from './registry'

let stores: RootStores

/** Called by the registry, which this module can't import: that would be circular. */
export const connectSession = (registry: RootStores) => {
  stores = registry
}

/** Runs a step whose failure must not stop the following ones. */
async function attempt(step: () => unknown) {
  try {
    await step()
  } catch (error) {
    console.warn('A step of a log-in or log-out failed.', error)
  }
}

/** Removes a stored refresh token, so that a session without one isn't renewed with that of an older session. */
const NO_RENEWAL = { refreshToken: null, createdAt: null, expiredAt: null, receivedAt: null }

/** Given to `SecureStore.change`, this removes everything personal. */
const SECRETS = {
  token: null,
  uid: null,
  ...NO_RENEWAL,
  PasswordStorageKey: null,
  wifiData: null,
  [OLD_PUSH_BINDING]: null,
}

/** The stored session token; null if there is none or it can't be read. */
export async function getToken() {
  const isNew = async () => !(await keyValue.getItem(CONSENT_KEY).catch(() => 'unknown'))
  try {
    const [isNewHere, token, uid] = await Promise.all([
      isNew(),
      SecureStore.getItem('token'),
      SecureStore.getItem('uid'),
    ])
    // Without the user's id no appliance connects: a new log-in stores it again.
    if (!isNewHere) return uid ? token : null
    // iOS keeps the keychain when an app is deleted. Without a stored consent this is a new installation, and the token
    // may be that of the phone's former owner.
    await SecureStore.change(SECRETS)
  } catch {
    // The token can't be read: the person logs in again.
  }
  return null
}

/** Starts the session of a log-in, and all that depends on it. */
export async function login(tokenInfo: TokenInfo) {
  globals.session += 1
  stores.resetAccount()
  // Saved before the new session: a restart must not find the new session with the former account's data.
  await attempt(saveStores)
  // An interrupted log-out may have left the former account's widgets.
  void attempt(() => globals.clearWidgetData?.())
  await attempt(() => clearDataOfOthers(tokenInfo.uid))
  await setTokenInfo(tokenInfo)
  void attempt(setServerInfo)
  void attempt(checkPushPermission)
  void attempt(() => PushManager.setAlias())
  void setSentryUserInfo()
  return true
}

/** Removes what a log-out keeps for the next log-in of the same user: the debug log, and the settings of panels. */
async function clearDataOfOthers(uid?: string) {
  const former = await SecureStore.getItem('uid').catch(() => null)
  if (former === uid) return
  debugLog.clear()
  await clearPanelStorage()
}

const setToken = action((token?: string) => {
  globals.token = token
})

/** Stores a session and passes its token to all that send their own requests, such as widgets. Never rejects. */
export async function setTokenInfo({ token, uid, refreshToken, createdAt, expiredAt }: TokenInfo) {
  if (uid) globals.uid = uid
  // The phone's clock may differ from the server's: the session's age is counted from this time, which is the phone's
  // own.
  const receivedAt = Math.floor(Date.now() / 1000)
  const renewal = refreshToken
    ? {
        refreshToken,
        createdAt: String(createdAt),
        expiredAt: String(expiredAt),
        receivedAt: String(receivedAt),
      }
    : NO_RENEWAL
  // Started before anything is awaited, so that a later read or removal finds the complete session.
  // The token is stored last: an app that is killed meanwhile must not find it without the rest.
  const stored = attempt(() => SecureStore.change({ ...(uid && { uid }), ...renewal, token }))
  // Called once the write has begun: observers of the log-in may read the stored `uid` immediately.
  setToken(token)
  await attempt(() => RNQenUserManagerModule.updateAuthorizeData({ uid: uid || globals.uid, token }))
  await stored
  if (token !== globals.token) return
  void updateShortcutToken(token)
  void updateAppInfoToWidget(token)
}

/** Names the app and the user in crash reports. */
export const setSentryUserInfo = () =>
  attempt(async () => {
    crashReporter.setTag('appId', getAppIDInfo().appId)
    const uid = await SecureStore.getItem('uid')
    if (uid) crashReporter.setUser({ id: uid })
  })

export const updateShortcutToken = (token: string) =>
  attempt(() => {
    if (Platform.OS === 'ios' && getTemplateConfig().supportShortcut?.enable) shortcuts.setToken(token)
  })

export const updateAppInfoToWidget = (token: string) =>
  attempt(async () => {
    if (!supportWidget()) return
    const { session } = globals
    const { tintColor } = getTheme()
    const info = {
      token,
      uid: await SecureStore.getItem('uid'),
      appKey: getAppIDInfo().appId,
      openUrl: await ServiceManager.getOpenApiUrl(),
      aepUrl: await ServiceManager.getAepApiUrl(),
      m2mUrl: ServiceManager.getM2mUrl(),
      m2mStageUrl: ServiceManager.getM2mStageUrl(),
      languageKey: ports.languageKey(),
      tintColor: rgba2hex(tintColor) ?? tintColor,
    }
    // Not after a log-out meanwhile: the token would stay in the widgets.
    if (session === globals.session) await widgets.setUpAppInfo(info)
  })

/** Ends the session and leads to the login page. Does nothing without a session. */
export async function logout() {
  if (!isLoggedIn()) return
  const session = ++globals.session
  // Started first: a restart must never find this session again.
  const removed = attempt(() => SecureStore.change({ token: null, ...NO_RENEWAL }))
  void attempt(() => RNQenUserManagerModule.logout())
  // Siri shortcuts and crash reports no longer belong to the user.
  void updateShortcutToken('')
  void attempt(() => crashReporter.setUser(null))
  const atLogin = navigation.routes()[0]?.name === 'Login'

  // Unbinding the phone from the user's push notifications still sends the token; later requests must not.
  void attempt(() => PushManager.deleteAlias())
  setToken(undefined)
  await attempt(() => globals.clearPumpIslandSession?.())
  await attempt(() => stores.deviceList.cleanData())
  await attempt(() => stores.resetAccount())
  void saveStores()
  // A log-in meanwhile has cleared them itself, and opens its own page.
  if (session === globals.session) await attempt(() => globals.clearWidgetData?.())
  await removed

  if (!atLogin && session === globals.session) void showLogin()
  setTimeout(() => void attempt(offerOneKeyLogin), 600)
}

function offerOneKeyLogin() {
  if (!OneKeyLoginManager.support || isLoggedIn()) return
  OneKeyLoginManager.init(() => {}, true)
}

async function showLogin() {
  // A session can end before the first page shows.
  while (!navigation.isReady()) await wait(100)
  if (!isLoggedIn()) navigation.reset({ name: 'Login' })
}
