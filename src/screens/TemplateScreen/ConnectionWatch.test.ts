/*
 * Takes a `ConnectionWatch` through changes of a device's state under a fake clock, and checks its
 * notice and how often it tries to connect. `watch` sets the first state and starts the watcher,
 * `reach` changes the state in the shared store, and `pass` lets time go by. The stores outlive a
 * test, so the device lists are set anew before each one and the watcher is stopped after it.
 */
import { runInAction } from 'mobx'
import { settings } from '@/config/settings'
import { CapacityState } from '@/services/device/capacity'
import { stores } from '@/stores/registry'
import { ConnectionWatch } from './ConnectionWatch'

const { offline, online, connecting, controllable } = CapacityState
const { productKey } = settings.products.pumpR86
const mac = 'A4C138000086'
const device = { mac, productKey, deviceId: mac + productKey }

const connect = jest.fn()
let stop = () => {}

const reach = (state: CapacityState) =>
  runInAction(() => stores.deviceList.bleCapacityMap.set(device.deviceId, state))
/**
 * The asynchronous variant also lets promises settle between timers, which the awaited `connect`
 * needs to get to its next try.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds)

/**
 * The state is set before the start, so the watcher begins with it. `Object.create` replaces just
 * `connectBleDevice`: all else is read from the real store, where `reach` writes.
 */
function watch(state: CapacityState, of: object = {}) {
  reach(state)
  const watching = new ConnectionWatch(
    {
      ...stores,
      deviceList: Object.assign(Object.create(stores.deviceList), { connectBleDevice: connect }),
    } as never,
    { ...device, ...of },
  )
  stop = watching.start()
  return watching
}

beforeEach(() => {
  jest.useFakeTimers()
  // Also drops results that an earlier test has queued, not only the recorded calls.
  connect.mockReset()
  stores.deviceList.serviceDeviceList = [device]
  stores.deviceList.data = [device]
})
afterEach(() => {
  stop()
  jest.useRealTimers()
})

test('a device in reach is connected by itself; quick failures are tried again', async () => {
  connect.mockResolvedValueOnce({ success: false }).mockResolvedValueOnce({ success: true })
  const watching = watch(online)
  await pass(1000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleConnecting', 0])
  await pass(1000)
  expect(connect).toHaveBeenCalledTimes(1)
  await pass(2000)
  expect([watching.notice, connect.mock.calls.length]).toEqual([undefined, 2])
})

// The first tries fail without any time passing. Later the mock moves the clock by 2000 ms during
// the call, which makes a try long: a single one then leads to the failure, 11 + 1 = 12 calls.
test('after eleven quick tries, or one long one, the user is asked', async () => {
  connect.mockResolvedValue({ success: false })
  const watching = watch(online)
  await pass(60_000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleFailure', 11])

  connect.mockImplementation(async () => {
    jest.setSystemTime(Date.now() + 2000)
    return { success: false }
  })
  watching.retry()
  expect(watching.notice).toBe('bleConnecting')
  await pass(5000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleFailure', 12])
})

test('a decision that has been overtaken changes nothing, and starts no second connection', async () => {
  // Never settles, so the connection stays in progress until the end, and the explicit start below
  // must not add a second call.
  connect.mockReturnValue(new Promise(() => {}))
  const watching = watch(controllable)
  await pass(500)
  reach(offline)
  expect(watching.notice).toBe('offline')
  await pass(5000)
  expect(watching.notice).toBe('offline')
  reach(online)
  await pass(500)
  watching.startAutoConnectBle()
  await pass(5000)
  expect(connect).toHaveBeenCalledTimes(1)
})

// No call is expected: the watcher didn't start this connection, it only reports how it ended.
test('a connection that was being made and fails is told after a second', async () => {
  const watching = watch(connecting)
  await pass(1000)
  expect(watching.notice).toBe('bleConnecting')
  reach(online)
  await pass(1000)
  expect([watching.notice, connect.mock.calls.length]).toEqual(['bleFailure', 0])
})

test('nothing is said of a demo device', async () => {
  const watching = watch(offline, { isVirtual: true })
  watching.startAutoConnectBle()
  await pass(3000)
  expect(watching.notice).toBeUndefined()
})
