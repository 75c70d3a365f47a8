/*
 * Checks `syncOnConnect` against a real `DeviceDataStore`, with both ways to ask an appliance
 * faked: `direct` through the SDK module and `byCloud` through `quenmarSdk`. Tests move links with
 * `reach` and time with `pass`, then compare the number of requests per way. By default both fakes
 * report the state before they resolve, so one request is enough to end loading.
 */
import { observable, runInAction } from 'mobx'
import { CapacityState } from '@/services/device/capacity'
import * as sdk from '@/services/sdk/deviceManager'
import { DeviceDataStore } from './DeviceDataStore'
import { syncOnConnect } from './syncOnConnect'

jest.mock('@/services/sdk/deviceManager')

const { offline, online, controllable } = CapacityState
const pump = { mac: 'AA01', productKey: 'pk', deviceId: 'AA01pk' }
const direct = jest.mocked(sdk.getDeviceStatus)
const byCloud = jest.fn()
let deviceData: DeviceDataStore
let deviceList: any
let stop = () => {}

const reach = (state: CapacityState, way = 'bleCapacityMap') =>
  runInAction(() => deviceList[way].set(pump.deviceId, state))
const report = (data: object) => deviceData.deviceReportData({ device: pump, data: { data } })
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds)
const entry = () => deviceData.data.get(pump.deviceId)
const requestCounts = () => [direct, byCloud].map(({ mock }) => mock.calls.length)
const goTo = (visibilityState: 'hidden' | 'visible') => {
  Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}

beforeEach(() => {
  jest.useFakeTimers()
  for (const question of [direct, byCloud]) {
    question.mockReset().mockImplementation(async () => {
      report({ power: true, level: 2 })
      return { success: true }
    })
  }
  deviceData = new DeviceDataStore()
  deviceList = { sdkDeviceList: [pump], bleCapacityMap: observable.map(), wifiCapacityMap: observable.map() }
  // `isInit` must be true: otherwise `syncOnConnect` counts no appliance as connected and asks
  // nothing.
  const quenmarSdk = { isInit: true, getCurrentConnectType: () => 'BLE', getDeviceStatus: byCloud }
  stop = syncOnConnect({ deviceData, deviceList, quenmarSdk } as never)
})
afterEach(() => {
  stop()
  jest.useRealTimers()
})

test('an appliance is asked for its state once it is connected, and again after a return to the app', async () => {
  report({ power: false, level: 9 })
  reach(online)
  await pass(1000)
  expect(requestCounts()).toEqual([0, 0])
  reach(controllable)
  expect(entry()).toMatchObject({ data: {}, loading: true })
  await pass(100)
  expect(entry()).toMatchObject({ data: { power: true, level: 2 }, loading: false })
  // A connection over a second transport changes nothing.
  reach(controllable, 'wifiCapacityMap')
  reach(offline)
  await pass(10_000)
  expect(requestCounts()).toEqual([1, 0])
  // Both steps are needed: becoming active starts new requests only after the app was in the
  // background.
  goTo('hidden')
  goTo('visible')
  expect(entry()).toMatchObject({ data: {}, loading: true })
  await pass(100)
  expect([...requestCounts(), entry()?.loading]).toEqual([2, 0, false])
})

test('an appliance that doesn’t answer is asked three times after each connection and each return to the app', async () => {
  // Without a report `loading` stays true, so each round uses up its three requests: SDK, cloud,
  // SDK. That adds 2 and 1 to the counts.
  for (const question of [direct, byCloud]) question.mockResolvedValue({ success: false })
  const counts = []
  // The second round drops the link first, because an appliance that was already in the connected
  // set isn't begun again. Each `reach` is an action of its own, so the reaction sees both states.
  for (const begin of [
    () => reach(controllable),
    () => [offline, controllable].map((state) => reach(state)),
  ]) {
    begin()
    // Longer than the pauses of 500 and 5000 ms together, so the round is over before it is
    // counted.
    await pass(60_000)
    counts.push(requestCounts())
  }
  goTo('hidden')
  goTo('visible')
  await pass(60_000)
  expect([...counts, requestCounts()]).toEqual([
    [2, 1],
    [4, 2],
    [6, 3],
  ])
})
