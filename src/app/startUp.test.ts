import { observable } from 'mobx'
import { appEvents } from '@/config/events'
import { createAppNavigator } from '@/navigation/AppNavigator'
import { crashReporter } from '@/platform/crashReporter'
import { keyValue } from '@/platform/keyValue'
import { splash } from '@/platform/splash'
import { productService } from '@/services/products/productService'
import { PushManager } from '@/services/push/PushManager'
import { uploadUserActive } from '@/services/rest/account'
import { SecureStore } from '@/services/secureStore'
import { stores } from '@/stores/registry'
import { rootState } from './rootState'
import { startUp } from './startUp'

jest.mock('@/navigation/AppNavigator', () => ({ createAppNavigator: jest.fn(() => () => null) }))
jest.mock('@/services/sdk/bridge', () => ({
  RNQenSDKManagerModule: new Proxy({}, { get: () => () => {} }),
  RNQenUserManagerModule: { updateAuthorizeData: jest.fn(async () => ({ success: true })) },
}))
jest.mock('@/services/sdk/deviceManager', () => ({}))
jest.mock('@/services/rest/account', () => ({ uploadUserActive: jest.fn() }))
jest.mock('@/stores/session', () => ({ updateShortcutToken: jest.fn(), setSentryUserInfo: jest.fn() }))
jest.mock('@/theme/loadFonts', () => ({ loadFonts: jest.fn() }))
jest.mock('@/stores/registry', () => ({ stores: {} }))
jest.mock('./overlays', () => ({ loadEarlyOverlays: async () => ({}), loadLateOverlays: async () => ({}) }))

const opened = jest.mocked(createAppNavigator)
const startSdk = jest.fn()
const startPush = jest.spyOn(PushManager, 'init').mockImplementation(() => {})
const startReports = jest.spyOn(crashReporter, 'start').mockImplementation(() => {})
const hideSplash = jest.spyOn(splash, 'hide').mockResolvedValue()
const started = () => [startReports, startSdk, startPush].map(({ mock }) => mock.calls.length)

const token = jest.spyOn(SecureStore, 'getItem')
const run = async () => {
  const stop = startUp()
  await new Promise((resolve) => setTimeout(resolve, 50))
  return stop
}

beforeEach(() => {
  jest.clearAllMocks()
  localStorage.clear()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  token.mockResolvedValue(null)
  Object.assign(stores, {
    language: { key: 'zh', restoreLanguage: jest.fn() },
    loginState: observable({ token: '', setToken: jest.fn() }),
    deviceList: { data: [], getDeviceList: jest.fn() },
    quenmarSdk: { initWithCurrentLanguage: startSdk },
    appState: { updateInit: jest.fn() },
  })
})

test('nothing that needs consent starts before it, and all of it once', async () => {
  const check = jest.fn()
  const stopChecking = appEvents.on('startCheckNetWork', ({ callback }) => callback?.({ haveNetwork: true }))
  const stopAsking = appEvents.on('onCheckLicense', check)
  const stop = await run()
  expect([opened.mock.calls, hideSplash.mock.calls.length, check.mock.calls]).toEqual([
    [[false]],
    1,
    [[true]],
  ])
  expect(started()).toEqual([0, 0, 0])
  appEvents.emit('firstAgreeLicenseEvent')
  appEvents.emit('firstAgreeLicenseEvent')
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(started()).toEqual([1, 1, 1])
  for (const end of [stop, stopChecking, stopAsking]) end()
})

test('a phone whose stores fail in every way still opens, logged out', async () => {
  localStorage.setItem('firstUseAppKey', '1')
  token.mockRejectedValue(new Error('no key'))
  const faults = [
    jest.spyOn(keyValue, 'multiGet').mockRejectedValue(new Error('broken')),
    jest.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full')),
    jest.spyOn(productService, 'init').mockRejectedValue(new Error('broken')),
  ]
  startSdk.mockRejectedValue(new Error('no SDK'))
  const stop = await run()
  expect(opened).toHaveBeenCalledWith(false)
  expect(rootState.AppNavigator).toBeDefined()
  expect(stores.appState.updateInit).toHaveBeenCalledWith(true)
  for (const fault of faults) fault.mockRestore()
  stop()
})

test('silent servers don’t hold up a start', async () => {
  localStorage.setItem('firstUseAppKey', '1')
  token.mockResolvedValue('stored')
  const never = new Promise<never>(() => {})
  jest.mocked(uploadUserActive).mockReturnValue(never)
  startSdk.mockReturnValue(never)
  const stop = await run()
  expect(opened).toHaveBeenCalledWith(true)
  expect([hideSplash, uploadUserActive].map((spy) => jest.mocked(spy).mock.calls.length)).toEqual([1, 1])
  stop()
})
