/*
 * Drives `followLinks` with a real `DeviceDataStore`, observable capacity maps and a faked
 * `getDeviceStatus`, all under fake timers. A test changes a link with `reach`, lets time go by
 * with `pass`, then reads the store's entry and the number of requests. `stop` has to run after
 * each test, so that its reactions don't go on into the next.
 */
import { observable, runInAction } from 'mobx'
import { CapacityState } from '@/services/device/capacity'
import { DeviceDataStore } from './DeviceDataStore'
import { followLinks } from './followLinks'

const { offline, online, controllable } = CapacityState
const pump = { mac: 'AA01', productKey: 'pk', deviceId: 'AA01pk' }
const getDeviceStatus = jest.fn()
let deviceData: DeviceDataStore
let deviceList: any
let stop = () => {}

const reach = (state: CapacityState, way = 'bleCapacityMap') =>
  runInAction(() => deviceList[way].set(pump.deviceId, state))
const report = (data: object) => deviceData.deviceReportData({ device: pump, data: { data } })
/**
 * The async variant also lets promise callbacks run between timers, which code that awaits an
 * answer before its next wait needs.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds)
const entry = () => deviceData.data.get(pump.deviceId)
const asked = () => getDeviceStatus.mock.calls.length
const goTo = (visibilityState: 'hidden' | 'visible') => {
  // `configurable` lets a later call define the property again.
  Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}

beforeEach(() => {
  jest.useFakeTimers()
  getDeviceStatus.mockReset().mockImplementation(async () => {
    report({ power: true, level: 2 })
    return { success: true }
  })
  deviceData = new DeviceDataStore()
  deviceList = { sdkDeviceList: [pump], bleCapacityMap: observable.map(), wifiCapacityMap: observable.map() }
  stop = followLinks({ deviceData, deviceList, quenmarSdk: { getDeviceStatus } } as never)
})
afterEach(() => {
  stop()
  jest.useRealTimers()
})

test('an appliance is asked for its state once it is connected, and again after the app was away', async () => {
  report({ power: false, level: 9 })
  reach(online)
  await pass(1000)
  expect(asked()).toBe(0)
  reach(controllable)
  expect(entry()).toMatchObject({ data: {}, loading: true })
  await pass(100)
  expect(entry()).toMatchObject({ data: { power: true, level: 2 }, loading: false })
  // Another way to it changes nothing.
  reach(controllable, 'wifiCapacityMap')
  // Only the Bluetooth map changes here. `wifiCapacityMap` still holds `controllable`, so the
  // appliance stays connected and the count stays at 1.
  reach(offline)
  await pass(10_000)
  expect(asked()).toBe(1)
  goTo('hidden')
  goTo('visible')
  expect(entry()).toMatchObject({ data: {}, loading: true })
  await pass(100)
  expect([asked(), entry()?.loading]).toEqual([2, false])
})

test('one that doesn’t answer is asked again while it is connected, never twice at once', async () => {
  report({ power: false, level: 9, time: 1 })
  // Three requests, three outcomes: the first hangs until `slow` resolves to a failure, the second
  // succeeds without any data, and the third falls back to the default of `beforeEach`, which
  // reports power and level. The report of `time` alone leaves `loading` true.
  const slow = Promise.withResolvers<object>()
  getDeviceStatus.mockReturnValueOnce(slow.promise).mockResolvedValueOnce({ success: true })
  for (const state of [controllable, online, controllable]) reach(state)
  await pass(20_000)
  expect(asked()).toBe(1)
  slow.resolve({ success: false })
  await pass(500)
  report({ time: 2 })
  await pass(500)
  expect([asked(), entry()?.loading]).toEqual([2, true])
  await pass(1000)
  expect([asked(), entry()?.loading]).toEqual([3, false])

  // `mockReset` also clears the recorded calls, so `asked()` counts from 0 again.
  getDeviceStatus.mockReset().mockResolvedValue({ success: false })
  reach(online)
  reach(controllable)
  await pass(30_000)
  const before = asked()
  expect(before).toBeGreaterThan(3)
  reach(offline)
  await pass(30_000)
  expect(asked()).toBe(before)
})
