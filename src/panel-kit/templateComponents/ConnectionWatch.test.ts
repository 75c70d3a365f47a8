/*
 * Drives `ConnectionWatch` through changes of a pump's Bluetooth and Wi-Fi states and checks the
 * notice it shows and how often it tries to connect. Time is simulated: a test sets a state, lets
 * some milliseconds pass with `pass` and then compares `notice` and the calls of `connect`. The
 * store's lists and state maps are the app's own, shared by the tests, so `beforeEach` resets them
 * and `afterEach` stops the watch.
 */
import { runInAction } from 'mobx'
import { settings } from '@/config/settings'
import { CapacityState } from '@/services/device/capacity'
import { stores } from '@/stores/registry'
import { ConnectionWatch } from './ConnectionWatch'

const { offline, online, inPreparation, connecting, controllable } = CapacityState
const { productKey } = settings.products.pumpR86
const mac = 'A4C138000086'
/**
 * `deviceId` is also the key of both state maps, so `reach` and `reachByWifi` have to use it.
 */
const device = { mac, productKey, deviceId: mac + productKey }

const connect = jest.fn()
const subscribe = jest.fn()
let stop = () => {}

const reach = (state: CapacityState) =>
  runInAction(() => stores.deviceList.bleCapacityMap.set(device.deviceId, state))
const reachByWifi = (state: CapacityState) =>
  runInAction(() => stores.deviceList.wifiCapacityMap.set(device.deviceId, state))
/**
 * Imitates the app's move to the background or back: the property must change before the event,
 * since listeners read it.
 */
const goTo = (visibilityState: 'hidden' | 'visible') => {
  Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}
/**
 * The asynchronous variant also lets promise callbacks run between timers, which the awaited
 * connection attempts need.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds)
/**
 * A successful attempt also changes the state, as success alone wouldn't make the device
 * controllable in the store.
 */
const connected = async () => {
  reach(controllable)
  return { success: true }
}

function watch(state: CapacityState, of: object = {}) {
  reach(state)
  // `Object.create` puts the two mocks in front of the store without altering it; the lists and
  // maps are still read from the store through the prototype.
  const watching = new ConnectionWatch(
    {
      ...stores,
      deviceList: Object.assign(Object.create(stores.deviceList), {
        connectBleDevice: connect,
        setDeviceSubscribe: subscribe,
      }),
    } as never,
    { ...device, ...of },
  )
  stop = watching.start()
  return watching
}

beforeEach(() => {
  // Has to come before `watch`, so that the timers started by the watch are the simulated ones.
  jest.useFakeTimers()
  connect.mockReset()
  subscribe.mockReset()
  reachByWifi(offline)
  stores.deviceList.serviceDeviceList = [device]
  stores.deviceList.data = [device]
  stores.deviceList.sdkBleDevices = [device]
})
afterEach(() => {
  stop()
  jest.useRealTimers()
})

test('a device in range is connected at once, and again after a quick failure', async () => {
  connect.mockResolvedValueOnce({ success: false }).mockImplementationOnce(connected)
  const watching = watch(online)
  await pass(1000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleConnecting', 1])
  await pass(1000)
  expect([watching.notice, connect.mock.calls.length]).toEqual([undefined, 2])
})

test('a device that the phone hasn’t found yet is connected as soon as it is found', async () => {
  connect.mockResolvedValueOnce({ success: false }).mockImplementationOnce(connected)
  stores.deviceList.sdkBleDevices = []
  const watching = watch(online)
  // The first attempt fails in this time. The second follows with `pass(0)`, so it is triggered by
  // the device's appearance in the list and not by a waiting time.
  await pass(300)
  runInAction(() => (stores.deviceList.sdkBleDevices = [device]))
  await pass(0)
  expect([watching.notice, connect.mock.calls.length]).toEqual([undefined, 2])
})

test('the failure is shown after eleven quick tries, or after a long one', async () => {
  connect.mockResolvedValue({ success: false })
  const watching = watch(online)
  await pass(60_000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleFailure', 11])

  connect.mockImplementation(async () => {
    // Moves the clock without firing timers, so the attempt seems to have taken two seconds. Such
    // a long failure is final: the count rises from 11 to 12 and no further.
    jest.setSystemTime(Date.now() + 2000)
    return { success: false }
  })
  watching.retry()
  expect(watching.notice).toBe('bleConnecting')
  await pass(5000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleFailure', 12])
})

test('an outdated decision changes nothing, and no second connection is started', async () => {
  // This attempt never ends, which lets the test see whether another is started beside it.
  connect.mockReturnValue(new Promise(() => {}))
  const watching = watch(controllable)
  await pass(500)
  reach(offline)
  expect(watching.notice).toBe('offline')
  // Waits past any decision left over from the controllable state; it must not replace 'offline'.
  await pass(5000)
  expect(watching.notice).toBe('offline')
  reach(online)
  await pass(500)
  watching.startAutoConnectBle()
  await pass(5000)
  expect(connect).toHaveBeenCalledTimes(1)
})

test('a connection that was already being made when the panel opened shows its failure after a second', async () => {
  const watching = watch(connecting)
  await pass(1000)
  expect(watching.notice).toBe('bleConnecting')
  // From connecting back to online means that the attempt failed. The watch didn't start it, so it
  // reports the failure without calling `connect`.
  reach(online)
  await pass(1000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleFailure', 0])
})

test('a connection that the background has interrupted is made again in the foreground', async () => {
  connect.mockImplementationOnce(async () => {
    // The phone suspends the app meanwhile.
    goTo('hidden')
    // Ten minutes pass during the attempt. In the foreground such a long failure would be final,
    // but here it must lead to a new attempt.
    jest.setSystemTime(Date.now() + 600_000)
    return { success: false }
  })
  connect.mockImplementation(connected)
  const watching = watch(online)
  await pass(20_000)
  // Twenty seconds in the background bring no further attempt; it waits for the return to the
  // foreground.
  expect(connect).toHaveBeenCalledTimes(1)
  goTo('visible')
  await pass(2000)
  expect([watching.notice, connect.mock.calls.length]).toEqual([undefined, 2])
})

test('a failure of Bluetooth disappears once Wi-Fi works; a retry tries both', async () => {
  connect.mockResolvedValue({ success: false })
  const watching = watch(online)
  await pass(60_000)
  expect(watching.notice).toBe('bleFailure')
  reachByWifi(inPreparation)
  await pass(1000)
  watching.retry()
  await pass(1000)
  // Eleven quick tries came before; the retry adds one by Bluetooth and one subscription for
  // Wi-Fi.
  expect([connect.mock.calls.length, subscribe.mock.calls.length]).toEqual([12, 1])
  await pass(60_000)
  expect(watching.notice).toBe('bleFailure')
  // Wi-Fi in preparation wasn't enough to remove the notice; it goes once the device is
  // controllable.
  reachByWifi(controllable)
  await pass(1000)
  expect(watching.notice).toBeUndefined()
})

test('a demo device shows no notice', async () => {
  const watching = watch(offline, { isVirtual: true })
  // Even an explicit start must not bring up a notice, although the state is offline.
  watching.startAutoConnectBle()
  await pass(3000)
  expect(watching.notice).toBeUndefined()
})
