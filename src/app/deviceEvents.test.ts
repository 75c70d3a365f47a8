/*
 * Plays the part of the device SDK: the mocked bridge keeps the listeners that `sdkListenerInit`
 * registers, and the tests call them with made-up reports. What reaches the stores is read from
 * `takeSdkList`, `getDeviceList` and `mockConnect`. Time is faked, so the 5 seconds until the
 * replay and the 2 seconds between attempts pass at once. Each test puts the returned function
 * into `stop`, which ends its listeners afterwards.
 */
import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { stores } from '@/stores/registry'
import { sdkListenerInit } from './deviceEvents'

/**
 * The listeners by kind: `addDeviceListListener` is kept as `List`, `addDeviceBindStateListener`
 * as `BindState`. Jest moves `jest.mock` above the imports and lets its factories use outer
 * variables only if their names start with "mock".
 */
const mockListeners: Record<string, (event: any) => any> = {}
const mockConnect = jest.fn()
jest.mock('@/services/sdk/bridge', () => ({
  RNQenSDKManagerModule: new Proxy(
    {},
    {
      get: (_, name: string) => (listener: () => void) => {
        const kind = name.replace(/^(add|remove)Device|Listener$/g, '')
        if (name.startsWith('add')) mockListeners[kind] = listener
        else delete mockListeners[kind]
      },
    },
  ),
}))
// The wrapper reads `mockConnect` when it is called. Passing it directly would read it while the
// imports are loaded, before it has a value.
jest.mock('@/services/sdk/deviceManager', () => ({ connect: (...given: unknown[]) => mockConnect(...given) }))
jest.mock('@/services/products/productService', () => ({
  getItemForPk: (productKey: string) => ({ m2mProtoc: productKey === 'ble' ? 'BLE' : 'WIFI' }),
}))
jest.mock('@/stores/registry', () => ({ stores: {} }))

const takeSdkList = jest.fn()
const getDeviceList = jest.fn()
const device = (id: string, productKey = 'wifi') => ({
  id,
  productKey,
  mac: id,
  mqttCapability: { netStatus: 1, isLogin: false },
})
let stop = () => {}

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  globals.token = 'token'
  // Fills the mocked object instead of replacing it, as the tested code holds a reference to the
  // same one.
  Object.assign(stores, {
    deviceList: { data: [], takeSdkList, getDeviceList, updateDeviceStatus: jest.fn() },
    homes: { initUserHomeInfo: jest.fn() },
  })
})
// Also ends the replay's timer and its watch on the log-in, which could otherwise reach into the
// next test.
afterEach(() => stop())

test('after an empty list in the first seconds the last devices come back, with their present connections', () => {
  stop = sdkListenerInit(true)
  mockListeners.List([device('a')])
  mockListeners.List([])
  // Arrives after the empty list, yet must still change the kept device: its `netStatus` goes from
  // 1 to 2.
  mockListeners.State({ device: device('a'), state: 2, isLogin: true, type: 'MQTT' })
  expect(takeSdkList).toHaveBeenLastCalledWith([])
  jest.advanceTimersByTime(5000)
  const back = [expect.objectContaining({ id: 'a', mqttCapability: { netStatus: 2, isLogin: true } })]
  expect(takeSdkList).toHaveBeenLastCalledWith(back)
})

test.each([
  ['there were none before', false, () => {}],
  ['their user has logged out', true, () => runInAction(() => Object.assign(globals, { token: undefined }))],
])('no devices come back when %s', (_, hadDevices, meanwhile) => {
  stop = sdkListenerInit(hadDevices)
  mockListeners.List([device('a')])
  meanwhile()
  mockListeners.List([])
  jest.advanceTimersByTime(5000)
  expect(takeSdkList).toHaveBeenLastCalledWith([])
})

test('a Bluetooth appliance is never online through the cloud', () => {
  stop = sdkListenerInit(false)
  mockListeners.List([device('a', 'ble'), device('b')])
  // The first argument of the first call, which is the list as the store got it.
  const [[devices]] = takeSdkList.mock.calls
  expect(devices.map((entry: any) => entry.mqttCapability.netStatus)).toEqual([0, 1])
})

test('a device shared to the user is connected once it is on the list, others are not', async () => {
  stop = sdkListenerInit(false)
  const shared = { ...device('a'), deviceId: 'Awifi', did: '1', deviceSourceType: 2 }
  // The device isn't on the list at 0 and 2 seconds. It is added at 3 seconds, so the third
  // attempt, at 4 seconds, finds it.
  void mockListeners.BindState({ did: '1', isBind: true })
  await jest.advanceTimersByTimeAsync(3000)
  Object.assign(stores.deviceList, { data: [shared, { ...shared, did: '2', roomId: 5 }] })
  void mockListeners.BindState({ did: '2', isBind: true })
  void mockListeners.BindState({ did: '1', isBind: false })
  await jest.advanceTimersByTimeAsync(6000)
  // Device 2 already has a room and the last event is an unbinding, so neither connects. The list
  // is still fetched for each of the three events.
  expect(mockConnect.mock.calls).toEqual([[expect.objectContaining({ id: 'Awifi' }), 'MQTT']])
  expect(getDeviceList).toHaveBeenCalledTimes(3)
})
