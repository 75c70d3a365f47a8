/*
 * Runs the real list store, with its cache and data stores, against a mocked SDK and cloud. Before
 * each test a new store is built, and both services answer with copies of `sdkList` and
 * `cloudList`, which a test changes to play the next refresh. States that the SDK reports on its
 * own come in through `tell`. Time is faked, so delays and retries pass when a test advances the
 * timers, and late or hanging answers are promises that the test resolves itself or leaves open.
 */
import { observe } from 'mobx'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import { CapacityState } from '@/services/device/capacity'
import type { DeviceRecord, TransportName } from '@/services/device/types'
import * as cloud from '@/services/rest/device'
import { fetchSubDevices } from '@/services/rest/platform'
import * as sdk from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import { DeviceDataStore } from '../deviceData/DeviceDataStore'
import { restoreStore, saveStores } from '../persistence'
import type { RootStores } from '../registry'
import { DeviceCacheListStore } from './DeviceCacheListStore'
import { DeviceListStore } from './DeviceListStore'

jest.mock('@/services/rest/device')
jest.mock('@/services/rest/platform')
jest.mock('@/services/sdk/deviceManager')

const { pumpR86, makerN75 } = settings.products
const pumpKey = pumpR86.productKey
const makerKey = makerN75.productKey

const capability = (netStatus: number) => ({ netStatus, isLogin: false })
/**
 * A record as the SDK gives it: transports and an SDK id, but no name or serial number. By default
 * it is bound and has no cloud connection.
 */
const reached = (mac: string, productKey: string, ble: number, mqtt = 0, isBind = true): DeviceRecord => ({
  id: `sdk-${mac}`,
  mac,
  productKey,
  isBind,
  bleCapability: capability(ble),
  lanCapability: capability(0),
  mqttCapability: capability(mqtt),
})
/**
 * A record as the cloud gives it: name, serial number and room, but no transports. A merge has to
 * join it with the record from `reached` that has the same MAC address and product key.
 */
const owned = (mac: string, productKey: string, fields: Partial<DeviceRecord> = {}): DeviceRecord => ({
  mac,
  productKey,
  did: `did-${mac}`,
  sno: `sno-${mac}`,
  name: `Name ${mac}`,
  deviceSourceType: 1,
  roomId: 1,
  ...fields,
})

const ok = (data?: any) => ({ success: true, code: 200, data })
const refused = { success: false, code: 1 }

/** What the SDK and the cloud answer to a refresh. */
let sdkList: DeviceRecord[]
/**
 * Both lists are read when a request is made, so assigning a new array is enough to change the
 * next answer.
 */
let cloudList: DeviceRecord[]
let list: DeviceListStore
let stores: any

function start() {
  stores = {
    deviceShare: { init: jest.fn() },
    templates: { notifyDownloads: jest.fn() },
    deviceData: new DeviceDataStore(),
  }
  stores.deviceCacheList = new DeviceCacheListStore()
  stores.deviceList = new DeviceListStore(stores as RootStores)
  list = stores.deviceList
}

/**
 * The SDK's record has the MAC address in small letters and the cloud's in capitals. Tests with
 * this pump therefore also check that both count as one device, whose id has the capitals.
 */
const pump = reached('aa01', pumpKey, 1)
const pumpId = `AA01${pumpKey}`
const makerId = `AA02${makerKey}`
/**
 * Unless told otherwise, state 2 counts as logged in and the other states as logged out.
 */
const tell = (device: DeviceRecord, state: number, type: TransportName, isLogin = state === 2) =>
  list.updateDeviceStatus(device, state, isLogin, type)
/**
 * Compares the MAC address exactly, so it needs the spelling of the SDK's record, such as 'aa01'
 * for the pump.
 */
const bleOf = (mac: string) =>
  list.sdkDeviceList.find((device) => device.mac === mac)?.bleCapability?.netStatus

beforeEach(() => {
  jest.useFakeTimers()
  // Also removes the implementations of the mocks, so it has to come before the lines that set
  // them.
  jest.resetAllMocks()
  jest.spyOn(Toast, 'error').mockImplementation(() => {})
  globals.token = 'token'
  sdkList = [reached('aa01', pumpKey, 1, 1), reached('AA02', makerKey, 0, 1)]
  cloudList = [owned('AA01', pumpKey), owned('AA02', makerKey)]
  // Each request gets its own copy, because the store writes later states into the records it
  // receives. Without the copy these would leak into the next answer.
  jest.mocked(sdk.getDeviceList).mockImplementation(async () => ok(structuredClone(sdkList)))
  jest.mocked(cloud.getUserDeviceList).mockImplementation(async () => ok(structuredClone(cloudList)) as any)
  for (const call of [sdk.connect, sdk.disconnect]) jest.mocked(call).mockResolvedValue({ success: true })
  start()
})
afterEach(() => jest.useRealTimers())

test('the merged list has the devices of the cloud that are bound, each with its name and its transports', async () => {
  // Each added device lacks something: AA03 isn't bound, AA04 isn't on the cloud's list, and AA05,
  // in the cloud's list below, is unknown to the SDK. None of them may appear in `data`.
  sdkList.push(reached('AA03', makerKey, 1, 0, false), reached('AA04', makerKey, 1))
  cloudList = [
    owned('AA01', pumpKey, { name: ' ' }),
    owned('AA02', makerKey),
    owned('AA03', makerKey),
    owned('AA05', makerKey),
  ]
  await list.getDeviceList()
  // The blank name of AA01 is replaced by one made from its MAC address.
  expect(list.data.map(({ name, deviceId }) => [name, deviceId])).toEqual([
    ['Dev-AA01', pumpId],
    ['Name AA02', makerId],
  ])
  // The SDK's list keeps unbound and unlisted devices too. AA03 gets its name from the cloud,
  // while AA04 has none to get.
  expect(list.sdkDeviceList.map(({ alias, sno }) => [alias, sno])).toEqual([
    ['Dev-AA01', 'sno-AA01'],
    ['Name AA02', 'sno-AA02'],
    ['Name AA03', 'sno-AA03'],
    [undefined, undefined],
  ])
  expect([...list.bleCapacityMap]).toContainEqual([pumpId, CapacityState.online])
  // A Bluetooth appliance has no cloud connection; an appliance on the Wi-Fi is connected to the cloud.
  expect([...list.wifiCapacityMap]).toEqual([[makerId, CapacityState.inPreparation]])
  // Just AA02 is subscribed: AA01 is a Bluetooth appliance, and AA03 and AA04 have MQTT state 0.
  expect(jest.mocked(sdk.connect).mock.calls).toEqual([[expect.objectContaining({ id: 'sdk-AA02' }), 'MQTT']])
})

test('a device’s data is removed when it is no longer the user’s', async () => {
  sdkList.push(reached('AA03', pumpKey, 1, 0, false))
  await list.getDeviceList()
  for (const device of sdkList) stores.deviceData.deviceReportData({ device, data: { data: { on: 1 } } })
  jest.runOnlyPendingTimers()
  // Now the SDK calls no device bound, and the cloud drops AA02. AA01 keeps its data because the
  // cloud still lists it, and AA03 because it was never on the cloud's list. AA02 was listed
  // before and loses its data.
  sdkList = sdkList.map((device) => ({ ...device, isBind: false }))
  cloudList.pop()
  await list.getDeviceList()
  // An appliance that is being added reports before it is bound, so its data stays.
  expect([...stores.deviceData.data.keys()]).toEqual([pumpId, `AA03${pumpKey}`])
})

test('a refresh changes nothing if SDK or cloud fail, and one that hangs blocks others for four seconds', async () => {
  await list.getDeviceList()
  const { data } = list
  await list.getDeviceList()
  // `toBe` compares the array itself: a refresh with the same answers must not replace it, or
  // observers would run for nothing.
  expect(list.data).toBe(data)
  jest.mocked(cloud.getUserDeviceList).mockResolvedValueOnce(refused)
  // The cloud's list is empty from here on, so any refresh that got through would show at once in
  // `data`.
  cloudList = []
  await list.getDeviceList()
  expect(list.data).toBe(data)
  jest.mocked(sdk.getDeviceList).mockReturnValueOnce(new Promise(() => {}))
  // Not awaited, as this refresh never ends. The next call returns without effect while this one
  // blocks it.
  void list.getDeviceList()
  await list.getDeviceList()
  expect(list.data).toBe(data)
  jest.advanceTimersByTime(4000)
  await list.getDeviceList()
  // After the four seconds a refresh gets through and finds the empty list.
  expect(list.data).toEqual([])
})

test('states that are reported during a refresh override its answer', async () => {
  await list.getDeviceList()
  let answer = (_: any) => {}
  // Keeps `resolve`, so that the test decides when the cloud answers.
  jest.mocked(cloud.getUserDeviceList).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const refresh = list.getDeviceList()
  // Lets the refresh send its requests first. The states below are then reported after `askedAt`,
  // which is what makes `withLaterStates` prefer them.
  await jest.advanceTimersByTimeAsync(10)
  tell(pump, 0, 'BLE')
  tell(reached('AA02', makerKey, 0), 2, 'MQTT')
  answer(ok(cloudList))
  await refresh
  // The SDK's answer says 1 for the pump, but the later report says 0, and a device that is
  // offline has no entry after a merge.
  expect(list.bleCapacityMap.get(pumpId)).toBeUndefined()
  expect(list.wifiCapacityMap.get(makerId)).toBe(CapacityState.controllable)
  expect(list.sdkDeviceList[1].mqttCapability).toMatchObject({ netStatus: 2, isLogin: true })
  // The next refresh was requested later, so its answer is newer.
  await list.getDeviceList()
  expect(list.wifiCapacityMap.get(makerId)).toBe(CapacityState.inPreparation)
})

test('connections are updated without the cloud, and devices that the SDK lacks stay on the list', async () => {
  await list.getDeviceList()
  // The cloud never answers from here on, so the updates below can't come from a full refresh.
  jest.mocked(cloud.getUserDeviceList).mockReturnValue(new Promise(() => {}))
  // The SDK now lacks AA02 and calls AA01 unbound and out of reach. The pump's Bluetooth entry
  // must go, but both devices stay in `data`.
  sdkList = [reached('aa01', pumpKey, 0, 1, false)]
  await list.getSDKDevices()
  expect([...list.bleCapacityMap]).toEqual([])
  expect([...list.wifiCapacityMap]).toEqual([[makerId, CapacityState.inPreparation]])
  expect(list.data).toHaveLength(2)
})

test('an SDK that isn’t logged in yet removes no device of the user, but updates what is nearby', async () => {
  await list.getDeviceList()
  expect(list.bleCapacityMap.get(pumpId)).toBe(CapacityState.online)
  // The answer holds just an unbound stranger, as if the user had no devices. AA01 must stay,
  // still bound, but without its Bluetooth state, while AA02 goes because the cloud has dropped
  // it.
  sdkList = [reached('AA09', makerKey, 1, 0, false)]
  cloudList.pop()
  await list.getDeviceList()
  expect(list.data.map(({ mac }) => mac)).toEqual(['AA01'])
  expect(list.sdkDeviceList.map(({ isBind }) => isBind)).toEqual([true, false])
  expect(list.bleCapacityMap.get(pumpId)).toBeUndefined()
})

test('the answer to an earlier refresh doesn’t replace that to a later one', async () => {
  let answer = (_: any) => {}
  jest.mocked(cloud.getUserDeviceList).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const early = list.getDeviceList()
  // With `true` the refresh doesn't wait for the one under way. It ends first, and the empty
  // answer to the earlier one then comes too late to count.
  await list.getDeviceList(true)
  answer(ok([]))
  await early
  expect(list.data).toHaveLength(2)
})

test('merging works after a failed merge, and when requested during another one', async () => {
  await list.getDeviceList()
  // The merge throws halfway. The later merges in this test show that it doesn't leave the store
  // stuck in a merging state.
  expect(() => list.compareDeviceList({ sdkDeviceList: [null as any] })).toThrow()
  // MobX calls the observer synchronously, thus in the middle of the merge that changes the map.
  // It stops itself first, or the merges it requests could call it again.
  const stop = observe(list.bleCapacityMap, () => {
    stop()
    list.compareDeviceList({ serviceDeviceList: [] })
    list.compareDeviceList({ serviceDeviceList: [cloudList[1]] })
  })
  list.compareDeviceList({ sdkDeviceList: [reached('AA01', pumpKey, 2), sdkList[1]] })
  // Of the two lists requested during the merge the last one counts, so AA02 is left and not an
  // empty list. The Bluetooth state 2 from the outer merge survives as well.
  expect(list.data.map(({ mac }) => mac)).toEqual(['AA02'])
  expect(list.bleCapacityMap.get(pumpId)).toBe(CapacityState.controllable)
})

describe('an appliance that drops in and out of reach a hundred times', () => {
  const dropInAndOut = (last: number) => {
    // Reports 0 and 1 in turn without a pause, so that a hundred updates are pending before the
    // first can finish.
    for (let i = 0; i < 100; i++) tell(pump, i % 2, 'BLE')
    tell(pump, last, 'BLE')
  }

  test.each([0, 1, 2])('ends in its true state (%d)', async (last) => {
    await list.getDeviceList()
    dropInAndOut(last)
    // Runs out every timer before the check, as a late retry could still overwrite the last state.
    await jest.runAllTimersAsync()
    expect(bleOf('aa01')).toBe(last)
  })

  test('is looked for only once while it isn’t on the list', async () => {
    sdkList = []
    await list.getDeviceList()
    dropInAndOut(2)
    // The search refreshes at 0, 2000 and 4000 milliseconds. The pump turns up at 2500, so the
    // third refresh finds it. The hundred outdated reports end their searches without a refresh,
    // which keeps the count below six.
    setTimeout(() => sdkList.push(reached('aa01', pumpKey, 2)), 2500)
    const countBefore = jest.mocked(cloud.getUserDeviceList).mock.calls.length
    await jest.runAllTimersAsync()
    expect(bleOf('aa01')).toBe(2)
    expect(jest.mocked(cloud.getUserDeviceList).mock.calls.length - countBefore).toBeLessThan(6)
    // A lock that stayed behind would make a later search wait for a turn that is long over.
    expect(list.updateNetStatusLocks.size).toBe(0)
  })

  test('isn’t shown as connecting for ever', async () => {
    await list.getDeviceList()
    // Fills `sdkBleDevices`, where `connectBleDevice` looks the pump up.
    list.takeSdkList([pump])
    jest
      .mocked(sdk.connect)
      .mockImplementation(
        () => new Promise((resolve) => setTimeout(() => resolve({ success: false }), 10_000)),
      )
    // One attempt takes ten seconds and a round 777 milliseconds. Rounds during an attempt return
    // at once, as the pump is shown as connecting. The first attempt ends at 10,000, so the round
    // at 10,101 starts the next.
    for (let i = 0; i < 50; i++) {
      void list.connectBleDevice(pump)
      tell(pump, 0, 'BLE')
      tell(pump, 1, 'BLE')
      await jest.advanceTimersByTimeAsync(777)
    }
    await jest.runAllTimersAsync()
    expect(list.bleConnectStateMap.size).toBe(0)
    // The failed attempts must not lower or freeze the state: the last report was 1, so the pump
    // is online again once the mark is gone.
    expect(list.bleCapacityMap.get(pumpId)).toBe(CapacityState.online)
  })
})

// The columns are the SDK's answer, the states it reports before answering, and the state to show.
// Without a report the answer decides: 2 after a success, 1 after a failure. With [2, 1] the
// success is old news and the 1 stands. With [0] the failure must not put the pump back in reach.
test.each<[string, boolean, number[], CapacityState]>([
  ['succeeds', true, [], CapacityState.controllable],
  ['succeeds, and the SDK reports it too', true, [2], CapacityState.controllable],
  ['succeeds, and the link is lost at once', true, [2, 1], CapacityState.online],
  ['fails', false, [], CapacityState.online],
  ['fails, as the appliance is gone', false, [0], CapacityState.offline],
])('a Bluetooth connect that %s shows the true state', async (_, success, reported, state) => {
  await list.getDeviceList()
  list.takeSdkList([pump])
  jest.mocked(sdk.connect).mockImplementation(async () => {
    // The mark is set before the SDK is called, so the user already sees the attempt while it
    // runs.
    expect(list.bleCapacityMap.get(pumpId)).toBe(CapacityState.connecting)
    for (const netStatus of reported) tell(pump, netStatus, 'BLE')
    return { success }
  })
  expect(await list.connectBleDevice(list.data[0])).toEqual({ success })
  await jest.advanceTimersByTimeAsync(3000)
  expect(list.bleCapacityMap.get(pumpId)).toBe(state)
  expect(list.bleConnectStateMap.size).toBe(0)
})

test('only appliances in reach that aren’t connected yet are connected over Bluetooth', async () => {
  await list.getDeviceList()
  // A refresh alone doesn't fill `sdkBleDevices`, so the pump can't be found yet, and the tip is
  // shown because it was asked for.
  expect(await list.connectBleDevice(pump, true)).toEqual({ success: false })
  expect(Toast.error).toHaveBeenCalledTimes(1)
  list.takeSdkList([pump])
  await list.connectBleDevice(pump)
  // Already connected counts as success, and the SDK isn't called again.
  expect(await list.connectBleDevice(pump)).toEqual({ success: true })
  // The refresh has also used `connect`, for the MQTT subscription of AA02, so those calls are
  // left out.
  expect(jest.mocked(sdk.connect).mock.calls.filter(([, type]) => type === 'BLE')).toHaveLength(1)
})

test('a connected appliance that the cloud doesn’t list is disconnected, unless devices are being added', async () => {
  sdkList = [reached('AA01', pumpKey, 2), reached('AA09', pumpKey, 2, 0, false)]
  // While the lock is set, even 3000 milliseconds pass without a disconnect, though the delay is
  // 2000.
  list.lockDisConnectLossDevice = true
  await list.getDeviceList()
  await jest.advanceTimersByTimeAsync(3000)
  expect(sdk.disconnect).not.toHaveBeenCalled()
  list.lockDisConnectLossDevice = false
  await list.getDeviceList()
  await jest.advanceTimersByTimeAsync(2000)
  expect(jest.mocked(sdk.disconnect).mock.calls).toEqual([[{ id: 'sdk-AA09' }, 'BLE']])
  // AA01 is on the cloud's list and stays connected. For AA09 the SDK reports nothing, so its
  // successful answer sets the state to 1.
  expect([bleOf('AA01'), bleOf('AA09')]).toEqual([2, 1])
})

test('bound devices are subscribed once, and again when that failed', async () => {
  const subscribed = () => jest.mocked(sdk.connect).mock.calls.length
  const bound = { ...reached('AA02', makerKey, 0, 1), alias: '' }
  // The first subscription fails, so a second is due.
  jest.mocked(sdk.connect).mockResolvedValueOnce({ success: false })
  list.takeSdkList([reached('AA09', makerKey, 1, 0, false)])
  expect([subscribed(), stores.templates.notifyDownloads.mock.calls.length]).toEqual([0, 0])
  list.takeSdkList([bound])
  await jest.advanceTimersByTimeAsync(0)
  expect(subscribed()).toBe(1)
  // The changed alias makes this a new list for `setCache`, which ignores exact repeats.
  list.takeSdkList([{ ...bound, alias: 'a' }])
  await jest.advanceTimersByTimeAsync(5000)
  // Logged in at last, so the nine seconds that follow must bring no further attempt: the failed
  // one and its repeat make two.
  list.takeSdkList([{ ...bound, mqttCapability: { netStatus: 2, isLogin: true } }])
  await jest.advanceTimersByTimeAsync(9000)
  expect(subscribed()).toBe(2)
})

test('a lost subscription is renewed immediately, and only once', async () => {
  await list.getDeviceList()
  const maker = reached('AA02', makerKey, 0, 1)
  list.takeSdkList([maker])
  const subscribed = () => jest.mocked(sdk.connect).mock.calls.length
  // Counted after the first subscriptions, so that the loop sees just the renewals.
  const before = subscribed()
  for (let drop = 1; drop < 4; drop++) {
    // State 2 logs in, the first 1 loses the login and must renew it, and the second 1 repeats a
    // loss that is already known. Each round thus adds exactly one call.
    for (const state of [2, 1, 1]) tell(maker, state, 'MQTT')
    await jest.advanceTimersByTimeAsync(1000)
    expect(subscribed()).toBe(before + drop)
  }
})

test('a subscription that fails is tried again every five seconds, however often the SDK reports it', async () => {
  await list.getDeviceList()
  const maker = reached('AA02', makerKey, 0, 1)
  const subscribed = () => jest.mocked(sdk.connect).mock.calls.length
  const before = subscribed()
  jest.mocked(sdk.connect).mockImplementation(async () => {
    // The SDK reports the failure again shortly after each attempt. If such a report started an
    // attempt itself, they would follow every ten milliseconds.
    setTimeout(() => tell(maker, 1, 'MQTT'), 10)
    return { success: false }
  })
  tell(maker, 1, 'MQTT')
  // Just short of three intervals of five seconds, so a fourth attempt isn't due yet.
  await jest.advanceTimersByTimeAsync(14_900)
  expect(subscribed() - before).toBe(3)
  jest.mocked(sdk.connect).mockImplementation(async () => {
    tell(maker, 2, 'MQTT')
    return { success: true }
  })
  await jest.advanceTimersByTimeAsync(20_000)
  // The fourth attempt succeeds and the login is reported, so the rest of the twenty seconds stays
  // quiet.
  expect(subscribed() - before).toBe(4)
})

test('the next account gets nothing of the former one, not even from late answers', async () => {
  // A device with source type 2 and no room, which `sharedDevice` is expected to contain.
  cloudList.push(owned('AA03', makerKey, { deviceSourceType: 2, roomId: undefined }))
  sdkList.push(reached('AA03', makerKey, 0, 1))
  await restoreStore('deviceList', list)
  await list.getDeviceList()
  list.takeSdkList(sdkList)
  list.setActiveDevice(list.data[0])
  list.selectDevice(list.data[0])
  expect(list.sharedDevice).toHaveLength(1)
  await saveStores()
  // Makes sure that something was stored, or its absence at the end would prove nothing.
  expect(localStorage.getItem('deviceList')).toContain('AA01')
  jest
    .mocked(fetchSubDevices)
    .mockResolvedValue({ success: true, data: { objects: [{ ...owned('AA04', ''), product_key: 'x' }] } })
  // Starts three different requests for the former account, whose answers arrive after the
  // log-out.
  const late = [list.getDeviceList(true), list.getSDKDevices(), list.getSubDeviceList('did-AA01')]
  // The session changes before the stores are emptied, while the requests above are still open.
  // They began under the former number, so their answers can be told apart.
  globals.session += 1
  list.cleanData()
  list.resetAccount()
  globals.token = undefined
  await Promise.all(late)
  await saveStores()
  const kept = JSON.stringify([
    list.data,
    list.sdkDeviceList,
    list.sdkBleDevices,
    stores.deviceCacheList.cache,
  ])
  // 'AA0' is common to the cloud's MAC addresses and to that of the device behind the gateway, so
  // one search covers them, in memory and in storage.
  for (const text of [kept, localStorage.getItem('deviceList')]) expect(text).not.toContain('AA0')
})

test('a refresh that hangs during a log-out doesn’t block the next account’s refresh', async () => {
  jest.mocked(sdk.getDeviceList).mockReturnValueOnce(new Promise(() => {}))
  void list.getDeviceList()
  // No timer is advanced here, so the four-second limit can't be what lets the next refresh
  // through. `resetAccount` has to lift the block.
  list.resetAccount()
  await list.getDeviceList()
  expect(list.data).toHaveLength(2)
})

test('a later run starts with the last known states, but connected to nothing over Bluetooth', async () => {
  const stored = {
    data: [owned('AA01', pumpKey)],
    sdkDeviceList: [reached('aa01', pumpKey, 2)],
    bleCapacityMap: { [pumpId]: CapacityState.controllable, other: CapacityState.connecting },
    wifiCapacityMap: { [makerId]: CapacityState.inPreparation },
    bleConnectStateMap: { [pumpId]: -1 },
  }
  // Stored as an earlier run might have left it: connected, connecting and with a mark for a
  // change under way.
  localStorage.setItem('deviceList', JSON.stringify(stored))
  await restoreStore('deviceList', list)
  expect(list.data).toEqual(stored.data)
  // No Bluetooth link outlives the app, so 'controllable' and 'connecting' both come back as
  // online, and the record's state 2 as 1.
  expect([...list.bleCapacityMap.values(), bleOf('aa01')]).toEqual([
    CapacityState.online,
    CapacityState.online,
    1,
  ])
  expect(list.wifiCapacityMap.get(makerId)).toBe(CapacityState.inPreparation)
  expect(list.bleConnectStateMap.size).toBe(0)
  // JSON can't hold functions, so the restored record must have been given its operations anew.
  expect(list.sdkDeviceList[0].bleCapability?.connect).toEqual(expect.any(Function))
})

// The columns are the sizes of the pages, the total that the cloud claims, the offsets to be asked
// for and the number of devices kept. A size of -1 stands for a failed page, which also discards
// the 100 devices loaded before it.
test.each([
  ['all pages', [100, 100, 50], 250, [0, 100, 200], 250],
  ['pages until an empty one, whatever the total says', [100, 0], 900, [0, 100], 100],
  ['nothing when a page fails', [100, -1], 250, [0, 100], 0],
])('the devices behind a gateway: %s', async (_, pages, total, asked, count) => {
  jest.mocked(fetchSubDevices).mockImplementation(async (_did, skip = 0) => {
    const length = pages[skip / 100]
    // The offset is part of each MAC address, so devices of different pages don't count as the
    // same one.
    const objects = Array.from({ length }, (_e, i) => ({ mac: `b${skip + i}`, product_key: makerKey }))
    return length < 0
      ? { success: false, data: { objects: [] } }
      : { success: true, data: { meta: { total }, objects } }
  })
  await list.getDeviceList()
  await list.getSubDeviceList('did-AA02')
  expect(jest.mocked(fetchSubDevices).mock.calls.map(([, skip]) => skip)).toEqual(asked)
  expect(list.data.filter(({ rootDeviceId }) => rootDeviceId === 'did-AA02')).toHaveLength(count)
})

describe('edits', () => {
  // Runs after the outer `beforeEach`, so each test here starts with a filled list.
  beforeEach(() => list.getDeviceList())

  test('a device is disconnected, then unbound, and marked as leaving until the list is reloaded', async () => {
    tell(pump, 2, 'BLE')
    const [device] = list.data
    jest.mocked(cloud.unbindDeviceByMac).mockImplementation(async () => {
      // Checked at the moment the server is asked: the pump must already be disconnected, which
      // takes its state from 2 to 1, and marked.
      expect([bleOf('aa01'), list.deviceIsInUnbindMap(device)]).toEqual([1, true])
      cloudList = []
      return ok() as any
    })
    expect(await list.unbindDevice({ device, homeId: 1 })).toMatchObject({ success: true })
    // The server has accepted, but the reload is still running, so the mark has to last.
    expect(list.deviceIsInUnbindMap(device)).toBe(true)
    await jest.advanceTimersByTimeAsync(0)
    expect([list.data, list.deviceIsInUnbindMap(device)]).toEqual([[], false])
  })

  test('names, remarks and rooms change when the server accepts them, and stay changed in a later merge', async () => {
    const edit = jest.mocked(cloud.editDeviceName)
    edit.mockResolvedValueOnce(refused)
    await list.renameDevice({ device: list.data[0], name: 'New' })
    edit.mockResolvedValueOnce(refused)
    // Refused like the rename before it, but without a tip, so the count of messages stays at one.
    await list.setDeviceRemark({ device: list.data[0], remark: {}, showTip: false })
    expect([list.data[0].name, jest.mocked(Toast.error).mock.calls.length]).toEqual(['Name AA01', 1])
    edit.mockResolvedValue(ok() as any)
    await list.renameDevice({ device: list.data[0], name: 'New' })
    await list.setDeviceRemark({ device: list.data[0], remark: { a: 1 } })
    list.updateDevicesRoom({ devices: ['sno-AA01'], roomId: 7 })
    // The caller passes an outdated remark. The server must still get the one from the list, or
    // renaming would undo the last change.
    await list.renameDevice({ device: { ...list.data[0], remark: 'old' }, name: 'Newer' })
    // The first two calls are the refused ones.
    expect(edit.mock.calls.slice(2).map(([{ name, remark }]) => [name, remark])).toEqual([
      ['New', undefined],
      ['New', '{"a":1}'],
      ['Newer', '{"a":1}'],
    ])
    // Merges again from the SDK's and the cloud's lists. An edit that had reached just `data`
    // would be lost here.
    list.forceUpdateDeviceList()
    expect(list.data[0]).toMatchObject({ name: 'Newer', remark: '{"a":1}', roomId: 7 })
    expect(list.getDeviceRemarkBySno('sno-AA01')).toBe('{"a":1}')
  })
})
