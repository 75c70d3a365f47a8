/*
 * Runs the app's start-up with its native, server and page-building parts replaced, and checks
 * what gets started, when and how often. Each test prepares storage, token and faults, keeps the
 * function that `startUp` returns in `stop`, and waits for the mocked `updateInit`, its sign that
 * the start got through. The replaced `stores` object and the real `rootState` are shared by the
 * tests, so `beforeEach` prepares them again and `afterEach` ends the previous start.
 */
import { waitFor } from '@testing-library/react'
import { appEvents } from '@/config/events'
import { globals } from '@/config/globals'
import { createAppNavigator } from '@/navigation/AppNavigator'
import { crashReporter } from '@/platform/crashReporter'
import { keyValue } from '@/platform/keyValue'
import { splash } from '@/platform/splash'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { productService } from '@/services/products/productService'
import { PushManager } from '@/services/push/PushManager'
import { uploadUserActive } from '@/services/rest/account'
import { RNQenUserManagerModule } from '@/services/sdk/bridge'
import { SecureStore } from '@/services/secureStore'
import { stores } from '@/stores/registry'
import { getToken } from '@/stores/session'
import { loadLateOverlays } from './overlays'
import { rootState } from './rootState'
import { startUp } from './startUp'

jest.mock('@/navigation/AppNavigator', () => ({
  createAppNavigator: jest.fn(() => () => null),
  readFirstPages: jest.fn(),
}))
// The proxy answers every property with a function that does nothing, so any method of the SDK
// manager can be called.
jest.mock('@/services/sdk/bridge', () => ({
  RNQenSDKManagerModule: new Proxy({}, { get: () => () => {} }),
  RNQenUserManagerModule: { updateAuthorizeData: jest.fn(async () => ({ success: true })) },
}))
jest.mock('@/services/sdk/deviceManager', () => ({}))
jest.mock('@/services/rest/account', () => ({ uploadUserActive: jest.fn() }))
jest.mock('@/stores/session', () => ({
  getToken: jest.fn(),
  updateShortcutToken: jest.fn(),
  setSentryUserInfo: jest.fn(),
}))
jest.mock('@/theme/loadFonts', () => ({ loadFonts: jest.fn(), loadAllFonts: jest.fn() }))
// Empty until `beforeEach` fills it; start-up imports this same object and so sees what is
// assigned there.
jest.mock('@/stores/registry', () => ({ stores: {} }))
jest.mock('./overlays', () => ({
  loadEarlyOverlays: async () => ({}),
  loadLateOverlays: jest.fn(async () => ({})),
}))

const createNavigator = jest.mocked(createAppNavigator)
const startSdk = jest.fn()
const startPush = jest.spyOn(PushManager, 'init').mockImplementation(() => {})
const startReports = jest.spyOn(crashReporter, 'start').mockImplementation(() => {})
const hideSplash = jest.spyOn(splash, 'hide').mockResolvedValue()
jest.spyOn(OneKeyLoginManager, 'init').mockImplementation(async (answer) => answer({ success: false }))
const startCounts = () => [startReports, startSdk, startPush].map(({ mock }) => mock.calls.length)

const token = jest.mocked(getToken)
/** Stops what the test has started. */
let stop = () => {}
// The arrow function reads `stop` when a test ends; passing `stop` itself would register the empty
// function it holds now.
afterEach(() => stop())

beforeEach(() => {
  // Clears the recorded calls but keeps implementations, so the spies above stay replaced. The
  // drawn flag set next spares `init` its wait of up to 3000 ms, which is longer than the 1000 ms
  // `waitFor` allows by default.
  jest.clearAllMocks()
  // No component is rendered in these tests.
  rootState.setFirstPageDrawn()
  localStorage.clear()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  token.mockResolvedValue(null)
  Object.assign(stores, {
    language: { key: 'zh', restoreLanguage: jest.fn() },
    deviceList: {
      data: [],
      getDeviceList: jest.fn(),
      bleCapacityMap: new Map(),
      wifiCapacityMap: new Map(),
    },
    quenmarSdk: { initWithCurrentLanguage: startSdk },
    appState: { updateInit: jest.fn() },
  })
})

test('whatever needs consent starts after it, and only once', async () => {
  const check = jest.fn()
  // Reporting a network at once makes start-up ask for consent immediately, not after its delay of
  // 500 or 1000 ms.
  const stopChecking = appEvents.on('startCheckNetWork', ({ callback }) => callback?.({ haveNetwork: true }))
  const stopAsking = appEvents.on('onCheckLicense', check)
  stop = startUp()
  await waitFor(() => expect(check).toHaveBeenCalledWith(true))
  expect([createNavigator.mock.calls, hideSplash.mock.calls.length, startCounts()]).toEqual([
    [[false]],
    1,
    [0, 0, 0],
  ])
  // The second event must change nothing: the counts below would otherwise be 2.
  appEvents.emit('firstAgreeLicenseEvent')
  appEvents.emit('firstAgreeLicenseEvent')
  await waitFor(() => expect(stores.appState.updateInit).toHaveBeenCalled())
  expect(startCounts()).toEqual([1, 1, 1])
  expect(loadLateOverlays).not.toHaveBeenCalled()
  await waitFor(() => expect(loadLateOverlays).toHaveBeenCalledTimes(1), { timeout: 3000 })
  stopChecking()
  stopAsking()
})

test('the app still opens, logged out, when the phone can neither read nor store anything', async () => {
  localStorage.setItem('firstUseAppKey', '1')
  const faults = [
    jest.spyOn(keyValue, 'multiGet').mockRejectedValue(new Error('broken')),
    jest.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full')),
    jest.spyOn(productService, 'init').mockRejectedValue(new Error('broken')),
  ]
  startSdk.mockRejectedValue(new Error('no SDK'))
  stop = startUp()
  await waitFor(() => expect(stores.appState.updateInit).toHaveBeenCalledWith(true))
  expect(createNavigator).toHaveBeenCalledWith(false)
  expect(rootState.AppNavigator).toBeDefined()
  expect(hideSplash).toHaveBeenCalled()
  // Clearing the mocks before the next test would not undo these rejections, so the real methods
  // are put back here.
  for (const fault of faults) fault.mockRestore()
})

test('the app starts even if no server answers', async () => {
  localStorage.setItem('firstUseAppKey', '1')
  token.mockResolvedValue('stored')
  // A promise that never settles: if start-up awaited it without a time limit, `updateInit` would
  // not be reached and the test would time out.
  const never = new Promise<never>(() => {})
  jest.mocked(uploadUserActive).mockReturnValue(never)
  startSdk.mockReturnValue(never)
  globals.LicenseModal = { checkLicense: () => never, checkNewLicense: () => never }
  stop = startUp()
  await waitFor(() => expect(stores.appState.updateInit).toHaveBeenCalled())
  expect(createNavigator).toHaveBeenCalledWith(true)
  expect(uploadUserActive).toHaveBeenCalled()
  expect(hideSplash).toHaveBeenCalled()
})

// `present` is the token in `globals` when start-up compares it with the one it read. For "stored"
// both are equal and the SDK gets one call; for "renewed" they differ and the list of calls stays
// empty.
test.each([
  ['stored', [[{ uid: '7', token: 'stored' }]]],
  ['renewed', []],
])('the device SDK gets no token that was renewed during the start: %s', async (present, given) => {
  localStorage.setItem('firstUseAppKey', '1')
  token.mockResolvedValue('stored')
  jest.spyOn(SecureStore, 'getItem').mockResolvedValue('7')
  // The navigator is created after start-up has put the stored token into `globals` and before it
  // compares the two, so a renewal can be slipped in here.
  createNavigator.mockImplementationOnce(() => {
    globals.token = present
    return jest.fn()
  })
  stop = startUp()
  await waitFor(() => expect(stores.appState.updateInit).toHaveBeenCalled())
  expect(jest.mocked(RNQenUserManagerModule.updateAuthorizeData).mock.calls).toEqual(given)
})
