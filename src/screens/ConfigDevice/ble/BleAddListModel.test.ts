/*
 * Drives BleAddListModel together with its real queue and stores, while the cloud, the SDK and the
 * toasts are mocked. Appliances enter through hearSdkList, a test picks rows by their place, and
 * fake time then carries the queue through its waits. What counts in the end is the state of each
 * row and the order of the macs that reached bindDevice.
 */
import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import type { DeviceRecord } from '@/services/device/types'
import { BleConnectMilestone, ConfigState } from '@/services/onboarding/types'
import * as cloud from '@/services/rest/device'
import * as sdk from '@/services/sdk/deviceManager'
import '@/stores/adding'
import { Toast } from '@/services/toast'
import { stores } from '@/stores/registry'
import { BleAddListModel } from './BleAddListModel'

jest.mock('@/services/rest/device')
jest.mock('@/services/rest/homes')
jest.mock('@/services/sdk/deviceManager')
jest.mock('@/services/toast')

const { pumpR86, pump75 } = settings.products
const { bleConnectState, deviceList, homes } = stores
const { Idle, Waiting, Processing, Success, Failure } = ConfigState

const near = (mac: string, { productKey } = pumpR86): DeviceRecord => ({
  id: mac,
  mac,
  productKey,
  bleCapability: { netStatus: 1, isLogin: false },
})
const [first, second, third] = [near('AA01'), near('AA02', pump75), near('AA03')]
const bound = { success: true, code: 200, data: { sno: 'SN', deviceSourceType: 1 } }

let model: BleAddListModel
let end: () => void
const states = () => model.list.map(({ configState }) => configState)
const binds = () => jest.mocked(cloud.bindDevice).mock.calls.map(([{ mac }]) => mac)
/**
 * The async variant also lets promises run between the timers; the queue awaits calls and waits in
 * turn and would otherwise stand still.
 */
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000)
/**
 * Looks every half second, for 30 seconds at most. It doesn't throw when the time is up, so the
 * expectation after it shows the state that was reached.
 */
const until = async (isSo: () => boolean) => {
  for (let halves = 0; !isSo() && halves < 60; halves++) await pass(0.5)
}
/**
 * Returns a function, because the model replaces its list with each change and the row must be
 * read afresh at each look.
 */
const isDone = (place: number) => () => [Success, Failure].includes(states()[place] as never)
const pick = (...places: number[]) => {
  for (const place of places) model.configDevice(model.list[place])
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  globals.token = 'token'
  stores.resetAccount()
  jest.mocked(sdk.connect).mockResolvedValue({ success: true })
  jest.mocked(sdk.getDeviceList).mockResolvedValue({ success: false })
  jest.mocked(cloud.getUserDeviceList).mockResolvedValue({ success: false })
  jest.mocked(cloud.bindDevice).mockResolvedValue(bound)
  runInAction(() => {
    homes.data = [{ id: 1, owner: true, rooms: [{ id: 10, homeId: 1, devices: [], groups: [] }] }] as never
    homes.current = 1
  })
  deviceList.hearSdkList([first, second, third])
  model = new BleAddListModel(stores)
  end = model.begin()
})
// The 20 seconds let a bind that is still under way run out on fake time. All queues share one
// order, so an unfinished one would hold up the next test.
afterEach(async () => {
  end()
  model.end()
  await pass(20)
  jest.useRealTimers()
})

test('they come one after the other, and their connections stand meanwhile', async () => {
  pick(0, 1)
  await pass(1)
  expect([states(), deviceList.lockDisConnectLossDevice]).toEqual([[Processing, Waiting, Idle], true])
  // The first tick comes after one second and writes FIRST / RING, which is 10 / 60; the next
  // would write 12 / 60.
  expect(model.list[0].configPercent).toBeCloseTo(10 / 60)
  // What is picked keeps its place, whatever the next search sees.
  deviceList.hearSdkList([third])
  expect(states()).toEqual([Processing, Waiting, Idle])
  await until(isDone(0))
  // The second has started, but it must settle for two seconds before it is bound, so the cloud
  // knows only of AA01.
  expect([states(), binds()]).toEqual([[Success, Processing, Idle], ['AA01']])
  await until(isDone(1))
  // A row is marked before the lists are loaded again, and the lock falls only after that. This
  // second covers the gap.
  await pass(1)
  expect([states(), binds(), deviceList.lockDisConnectLossDevice]).toEqual([
    [Success, Success, Idle],
    ['AA01', 'AA02'],
    false,
  ])
})

test('one that is taken back isn’t bound; what has begun can’t be', async () => {
  pick(0, 1)
  await pass(1)
  // The queue gives back only what still waits: the first row stays Processing, the second becomes
  // Idle.
  for (const place of [0, 1]) model.cancelDevice(model.list[place])
  expect(states()).toEqual([Processing, Idle, Idle])
  await until(isDone(0))
  await pass(20)
  expect([states(), binds()]).toEqual([[Success, Idle, Idle], ['AA01']])
})

test('without a connection the cloud is asked all the same', async () => {
  // A failed connection only skips the milestone BleConnected. The queue goes on to CloudBinding,
  // and the answer of bindDevice decides the result.
  jest.mocked(sdk.connect).mockResolvedValue({ success: false })
  bleConnectState.start(first)
  pick(0)
  await until(isDone(0))
  expect([bleConnectState.milestone, bleConnectState.configState]).toEqual([
    BleConnectMilestone.CloudBinding,
    Success,
  ])
})

test('when Bluetooth goes, all ends; another try begins after what was still under way', async () => {
  bleConnectState.start(first)
  pick(0, 1)
  await pass(1)
  // The first one is still settling at this moment. Its queue is over when that wait ends, so it
  // is never bound and AA01 is missing from the binds below.
  model.hold('OPEN_BLUETOOTH_TIPS')
  expect([states(), bleConnectState.configState]).toEqual([[Failure, Idle, Idle], Failure])
  expect(model.list[0].reason).toEqual({ text: 'Please turn on Bluetooth' })
  // This makes a new queue, yet the row stays Waiting until the old queue's last step has run out.
  pick(2)
  expect(states()).toEqual([Failure, Idle, Waiting])
  await until(isDone(2))
  expect([states(), binds()]).toEqual([[Failure, Idle, Success], ['AA03']])
})

test('one that fails out of sight is told of by name, and there is an end once all have come to theirs', async () => {
  // Only the first bind is refused; the second gets the success that beforeEach has set.
  jest.mocked(cloud.bindDevice).mockResolvedValueOnce({ success: false, code: 2000045 })
  pick(0, 1)
  await until(isDone(0))
  expect(Toast.error).toHaveBeenCalledWith(expect.stringContaining('another account'), model.list[0].name)
  expect(model.isDone).toBe(false)
  await until(isDone(1))
  expect([states(), model.isDone]).toEqual([[Failure, Success, Idle], true])
})
