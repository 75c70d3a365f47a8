/*
 * Runs the bridge and the device manager against a fake native module that records calls and
 * listeners. A test starts a call, finds it with `last()`, answers it through its `done` and
 * checks what the promise resolves with; `emit` plays an event to the listeners registered for it.
 * The list of calls starts empty in each test, while the listeners carry over from one test to the
 * next.
 */
import { settings } from '@/config/settings'
import { deviceSdk } from '@/platform/deviceSdk'
import type { SdkCompletion } from '@/platform/deviceSdk/types'
import { debugLog } from '../debugLog'
import { handleTokenInvalid } from '../request/tokenInvalid'
import { callSdkMethod, RNQenDeviceManagerModule, RNQenSDKManagerModule } from './bridge'
import * as manager from './deviceManager'

interface Native {
  calls: { method: string; args: any; done: SdkCompletion }[]
  listeners: { event: string; listener: (payload: any) => void }[]
}

// Jest moves this call above the imports, so the fake is in place when the bridge subscribes on
// import. The state is made inside because the factory can't use variables of the file that aren't
// set yet.
jest.mock('@/platform/deviceSdk', () => {
  const native: Native = { calls: [], listeners: [] }
  const module = {
    call: (method: string, args: any, done: SdkCompletion) => native.calls.push({ method, args, done }),
    on(event: string, listener: (payload: any) => void) {
      const entry = { event, listener }
      native.listeners.push(entry)
      return () => native.listeners.splice(native.listeners.indexOf(entry), 1)
    },
  }
  // Every module name leads to the same fake, so all calls land in one list in the order they were
  // made.
  return { native, deviceSdk: { module: () => module } }
})
jest.mock('../request/tokenInvalid', () => ({ handleTokenInvalid: jest.fn() }))

const { native } = jest.requireMock<{ native: Native }>('@/platform/deviceSdk')
const emit = (event: string, payload: any) => {
  for (const entry of [...native.listeners]) if (entry.event === event) entry.listener(payload)
}
const last = () => native.calls[native.calls.length - 1]
const device = { id: 'A1pk', mac: 'A1', productKey: 'pk' }

beforeEach(() => {
  // Listeners must stay: the bridge doesn't register its own again, and without them `emit` would
  // reach nothing.
  native.calls = []
})

test('every function sends the transport and the values that the SDK expects', () => {
  const id = device.id
  const cases: [() => unknown, string, object][] = [
    [
      () => manager.write({ device, data: { on: true } }),
      'sendDp',
      { id, type: 'MQTT', data: '{"on":true}' },
    ],
    [() => manager.write({ device, data: {}, type: 'BLE' }), 'sendDp', { id, type: 'BLE', data: '{}' }],
    [() => manager.getDeviceStatus({ device }), 'getDp', { id, type: 'MQTT', attrs: [] }],
    [() => manager.startUpgrade(device, 'MCU'), 'startUpgrade', { id, type: 'BLE', firmwareType: 'MCU' }],
    [() => manager.cancelUpgrade(device, 'MCU'), 'cancelUpgrade', { id, type: 'BLE', firmwareType: 'MCU' }],
    [() => manager.stopDeviceOnboarding(), 'stopProvideWiFiCredentials', {}],
    [
      () => RNQenDeviceManagerModule.sendDp(id, 'LAN', { on: true }),
      'sendDp',
      { id, type: 'LAN', data: '{"on":true}' },
    ],
    [
      () => manager.userFeedback({ uploadLog: true, concat: '138', content: 'hello' }),
      'feedback',
      { uploadLog: true, contact: '138', content: 'hello' },
    ],
  ]
  for (const [run, method, args] of cases) {
    // The native call is made before the function returns, so `last()` has it without waiting; the
    // promise is never answered.
    run()
    expect(last()).toMatchObject({ method, args })
  }
})

test('the SDK starts with the servers of the country, the app and its products', async () => {
  void manager.init()
  // `init` first awaits the service information; a timer lets those promise steps finish. `init`
  // itself isn't awaited, as the fake gives no answer.
  await new Promise((resolve) => setTimeout(resolve))
  const { method, args } = last()
  expect(method).toBe('initSDK')
  expect(args).toMatchObject({
    appID: settings.quenmar.iosAppID,
    appSecret: settings.quenmar.iosAppSecret,
    serverInfo: { openAPIInfo: settings.servers.cn.openAPIInfo },
  })
  const { productKey, productSecret } = settings.products.pumpR86
  expect(args.productInfos).toContainEqual({ productKey, productSecret })
})

test('each event reaches each registered listener once, however often the SDK is started', () => {
  const events: string[] = []
  const faulty = jest.fn(() => {
    throw new Error('of a screen')
  })
  const listener = () => events.push('data')
  const silenced = jest.spyOn(console, 'error').mockImplementation(() => {})
  for (let i = 0; i < 3; i++) void RNQenSDKManagerModule.initSDK({})
  // Goes first, so that its error would keep the event from the others if `dispatch` didn't catch
  // it.
  RNQenSDKManagerModule.addDeviceDataListener(faulty)
  RNQenSDKManagerModule.addDeviceDataListener(listener)
  RNQenSDKManagerModule.addDeviceDataListener(listener)
  RNQenSDKManagerModule.removeDeviceDataListener(() => {})
  emit('DeviceDataListener', {})
  expect(faulty).toHaveBeenCalledTimes(1)
  expect(events).toHaveLength(2)
  RNQenSDKManagerModule.removeDeviceDataListener(listener)
  emit('DeviceDataListener', {})
  // Two from the first event plus one now: the removal took out one of the two entries.
  expect(events).toHaveLength(3)
  silenced.mockRestore()

  const lists: any[] = []
  RNQenSDKManagerModule.addDeviceListListener((list) => lists.push(list))
  RNQenSDKManagerModule.addDeviceListListener((list) => lists.push(list))
  emit('DeviceListListener', [{ ...device, bleCapability: { netStatus: 1, isLogin: false } }])
  expect(lists[0]).toBe(lists[1])
  // The method exists because the bridge extended the record before passing the list on; it fills
  // in the id and `BLE`.
  lists[0][0].bleCapability.connect()
  expect(last()).toMatchObject({ method: 'connect', args: { id: device.id, type: 'BLE' } })
})

test('an error decides the result of a call, and progress only reaches the running call', async () => {
  const progress: unknown[] = []
  const upgrade = RNQenDeviceManagerModule.startUpgrade('A1pk', 'BLE', 'MCU', (data) => progress.push(data))
  emit('QenOTAProgressEvent', { device, data: { percentage: 10, event: 'x' } })
  last().done({ error: 8363 }, { success: true })
  expect(await upgrade).toEqual({ error: 8363 })
  // The callback left the list when the call ended, so 20 must not show up in `progress`.
  emit('QenOTAProgressEvent', { device, data: { percentage: 20, event: 'x' } })
  expect(progress).toEqual([{ percentage: 10, event: 'x' }])

  const steps: unknown[] = []
  const processHandler = (event: unknown) => steps.push(event)
  const provisioning = manager.setDeviceOnboardingDeploy({ ssid: 'home', timeout: 60, processHandler })
  // `toEqual` would fail if `processHandler` were passed to the native side as well.
  expect(last().args).toEqual({ ssid: 'home', timeout: 60 })
  emit('QenProvideWiFiCredentialsEvent', 1)
  last().done(null, { success: true })
  expect(await provisioning).toEqual({ success: true })
  emit('QenProvideWiFiCredentialsEvent', 2)
  expect(steps).toEqual([1])
})

test('a logged call checks the session, keeps Wi-Fi passwords out of the log and never hangs', async () => {
  debugLog.setDev(true)
  const log = jest.spyOn(debugLog, 'log')
  const args = { ssid: 'home', key: 'my wifi', password: 'my wifi' }
  const refused = callSdkMethod('RNQenDeviceManagerModule', 'provideWiFiCredentials', args)
  expect(last().args).toEqual(args)
  last().done({ error: 8011 })
  expect(await refused).toEqual({ error: 8011 })
  expect(handleTokenInvalid).toHaveBeenCalledWith(8011, undefined)
  // Shows that the arguments were logged at all; otherwise the next check would prove nothing.
  expect(JSON.stringify(log.mock.calls)).toContain('home')
  expect(JSON.stringify(log.mock.calls)).not.toContain('my wifi')

  // Throws at the module lookup, before the native side has a callback, which leads to the `catch`
  // of `callSdkMethod`.
  jest.spyOn(deviceSdk, 'module').mockImplementationOnce(() => {
    throw new TypeError('native.unheardOf is not a function')
  })
  expect(await callSdkMethod('RNQenUserManagerModule', 'unheardOf')).toEqual({ success: false })
  debugLog.setDev(false)
})

test('invalid notes of a firmware offer are left out', async () => {
  const offer = manager.checkUpdate(device, 'MCU', 'BLE')
  const note = { lang: 'en', content: 'Quieter' }
  // The number 2 is read as the text '2'; of the three notes, `null` and `{}` fall out and just
  // the full one stays.
  last().done(undefined, { success: true, data: { softVersion: 2, otaFirmwareInfos: [null, {}, note] } })
  expect(await offer).toEqual({ success: true, data: { softVersion: '2', otaFirmwareInfos: [note] } })
})

test.each([
  ['creating a group fails', () => manager.addMeshGroup({ groupID: 0x8001, meshDevices: [device] })],
  ['disconnecting a device fails', () => manager.disconnect(device, 'BLE')],
  ['loading the devices fails', manager.getDeviceList],
])('without an answer for ten seconds %s', async (_, ask) => {
  // Must come before `ask`, which sets its timer at once; a real one wouldn't be moved by the step
  // of ten seconds.
  jest.useFakeTimers()
  const outcome = ask()
  await jest.advanceTimersByTimeAsync(10_000)
  expect(await outcome).toEqual({ success: false })
  jest.useRealTimers()
})
