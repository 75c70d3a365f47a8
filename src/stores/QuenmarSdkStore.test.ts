/*
 * Checks how commands and state requests find their way to an appliance: over Bluetooth, through
 * the cloud or by a gateway. The SDK and cloud calls are mocked, while the stores for data, lists
 * and shares are real, so a test sets the reach of a device in the capacity maps, sends something,
 * and then compares the mocked calls with the values the app shows. Values appear as soon as a
 * command is sent and go back if it fails. The later tests cover groups, commands that overtake
 * each other, password gates and the start-up.
 */
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import { CapacityState } from '@/services/device/capacity'
import { addOpenPanel } from '@/services/device/openPanels'
import type { DeviceRecord } from '@/services/device/types'
import { productService } from '@/services/products/productService'
import * as cloud from '@/services/rest/device'
import { RNQenSDKManagerModule } from '@/services/sdk/bridge'
import * as sdk from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import { DeviceDataStore } from '@/stores/deviceData/DeviceDataStore'
import { DeviceCacheListStore } from '@/stores/deviceList/DeviceCacheListStore'
import { DeviceListStore } from '@/stores/deviceList/DeviceListStore'
import { DeviceShareStore } from './DeviceShareStore'
import { QuenmarSdkStore } from './QuenmarSdkStore'

jest.mock('@/services/rest/device')
jest.mock('@/services/sdk/deviceManager')

const makerKey = settings.products.makerN75.productKey
const pumpKey = settings.products.pumpR86.productKey
/**
 * The id is the MAC in capitals followed by the product key. Tests that leave `deviceId` empty
 * rely on the stores deriving the same form, such as `A` plus the key for the MAC `a`.
 */
const deviceId = `AA01${makerKey}`
const device: DeviceRecord = { mac: 'AA01', productKey: makerKey, deviceId, sno: 'sno1', did: 'did1' }
const ok = { success: true }

let stores: any
let store: QuenmarSdkStore
let notice: jest.Mock

/** How each command was sent: by the SDK with transport and id, through the cloud, or by a gateway. */
const sent = () => [
  ...jest.mocked(sdk.write).mock.calls.map(
    ([
      {
        type,
        device: { id },
      },
    ]) => `${type} ${id}`,
  ),
  ...jest.mocked(cloud.write).mock.calls.map(() => 'REST'),
  ...jest.mocked(cloud.controlDevice).mock.calls.map(() => 'gateway'),
]
/**
 * Undefined as long as the device has no entry, which is how a test sees that a refused command
 * left no trace.
 */
const shown = () => stores.deviceData.getEntry(device)?.data

beforeEach(() => {
  jest.resetAllMocks()
  notice = jest.fn()
  globals.deviceNotResponseModal = { show: notice }
  globals.token = 'token'
  // Without a result a reset mock returns undefined instead of a promise, so the usual success is
  // set again before each test.
  for (const call of [sdk.write, sdk.init, sdk.getDeviceList]) jest.mocked(call).mockResolvedValue(ok)
  jest.mocked(cloud.write).mockResolvedValue(ok)
  jest.mocked(cloud.controlDevice).mockResolvedValue(ok as any)
  stores = {
    deviceData: new DeviceDataStore(),
    deviceShare: new DeviceShareStore(),
    deviceCacheList: new DeviceCacheListStore(),
    homes: { data: [] },
  }
  // The list store gets the same object that is still being filled, and `quenmarSdk` is added to
  // it last: the stores refer to each other through it.
  stores.deviceList = new DeviceListStore(stores)
  // The SDK writes this MAC in small letters and the device has it in capitals. Commands sent to
  // `sdk1` show that the two are matched regardless of case.
  stores.deviceList.sdkDeviceList = [{ id: 'sdk1', mac: 'aa01', productKey: makerKey, mqttCapability: {} }]
  store = new QuenmarSdkStore(stores)
  stores.quenmarSdk = store
})
afterEach(() => jest.useRealTimers())

const { offline, online, controllable } = CapacityState
// The columns are the Bluetooth state, the Wi-Fi state and the expected way. Being merely `online`
// over Bluetooth isn't enough for a command, so the second row goes through the cloud. In the
// third the transport is left undefined, but the SDK's own id is still used.
test.each<[string, CapacityState, CapacityState, string]>([
  ['Bluetooth is preferred to the cloud', controllable, controllable, 'BLE sdk1'],
  ['a device out of Bluetooth’s reach gets commands through the cloud', online, controllable, 'REST'],
  ['the SDK chooses the way to a device without a connection', offline, offline, 'undefined sdk1'],
])('%s', async (_, ble, wifi, way) => {
  stores.deviceList.bleCapacityMap.set(deviceId, ble)
  stores.deviceList.wifiCapacityMap.set(deviceId, wifi)
  expect(await store.sendCmdToDevice({ device, data: { switch: true } })).toEqual(ok)
  expect(sent()).toEqual([way])
  // The device has reported nothing here: the value shown is the one that was sent.
  expect(shown()).toEqual({ switch: true })
})

test('a pump gets commands over Bluetooth, even if no connection is known', async () => {
  await store.sendCmdToDevice({
    device: { ...device, productKey: pumpKey, deviceId: '' },
    data: { start_status: false },
  })
  expect(jest.mocked(sdk.write).mock.calls).toMatchObject([[{ type: 'BLE' }]])
})

test('the cloud’s last state is merged once, and not over what the device reports meanwhile', async () => {
  // No connection is known yet, so there is nothing to load. The capacity set on the next line
  // makes the difference.
  expect(await store.getDeviceDataPoint({ device })).toBeUndefined()
  stores.deviceList.wifiCapacityMap.set(deviceId, controllable)
  const report = (data: object) => stores.deviceData.deviceReportData({ device, data: { data } })
  report({ temp: 20, level: 1 })
  store.dataPointConfig = { [makerKey]: { entities: [{ attrs: [{ name: 'temp', data_type: 'uint8' }] }] } }
  // The report comes while the request is under way. Level 3 is then newer than the cloud's level
  // 2 and has to stay, while temp, which wasn't reported meanwhile, goes from 20 to the cloud's
  // 60. The cloud sends it as text and it is stored as a number.
  jest.mocked(cloud.getDeviceStatus).mockImplementationOnce(async () => {
    report({ level: 3 })
    return { success: true, data: { temp: '60', level: 2, status_time: 5 } }
  })
  await store.getDeviceDataPoint({ device })
  expect(stores.deviceData.getEntry(device)).toMatchObject({
    data: { temp: 60, level: 3, status_time: 5 },
    loading: false,
  })
  // The `status_time` is 5 again, so this answer counts as the state already merged, and its 99
  // must not replace 60.
  jest.mocked(cloud.getDeviceStatus).mockResolvedValue({ success: true, data: { temp: 99, status_time: 5 } })
  await store.getDeviceDataPoint({ device })
  expect(shown()).toMatchObject({ temp: 60 })
})

test('a device of another maker gets commands through the gateway, which is then asked for its state', async () => {
  const product = productService.getItemForPk(makerKey)!
  // The real product is read before the lookup is replaced, so that only its protocol differs.
  // From here on the lookup gives this product whatever key is asked for.
  const find = jest
    .spyOn(productService.data, 'find')
    .mockReturnValue({ ...product, m2mProtoc: 'THIRD_CLOUD' })
  jest.mocked(cloud.queryDeviceStatus).mockResolvedValue({
    success: true,
    data: { data: { attrs: { switch: true, temp_current: 40 }, is_online: true } },
  })
  expect(await store.sendCmdToDevice({ device, data: { switch: true } })).toEqual(ok)
  expect(sent()).toEqual(['gateway'])
  // `temp_current` wasn't part of the command: it comes from the state that the gateway was asked
  // for afterwards, as does the Wi-Fi capacity below.
  expect(shown()).toEqual({ switch: true, temp_current: 40 })
  expect(stores.deviceList.wifiCapacityMap.get(deviceId)).toBe(controllable)
  // The spy sits on an object shared by the tests of this file, so it must not outlive this one.
  find.mockRestore()
})

// A share belongs to the device if the serial numbers agree, even with another MAC and key, or
// else if MAC and key agree. With `roleType` 1 the command is dropped before anything is sent or
// shown; with 2 it goes out.
test.each([
  ['the same serial number', { mac: 'x', productKey: 'x', sno: 'sno1', roleType: 1 }, false],
  ['the same device, without a serial number', { mac: 'aa01', productKey: makerKey, roleType: 1 }, false],
  ['a share that may control', { mac: 'AA01', productKey: makerKey, sno: 'sno1', roleType: 2 }, true],
])('whether a shared device may be controlled: %s', async (_, share, may) => {
  stores.deviceShare.receiveList = [share]
  expect(await store.sendCmdToDevice({ device, data: { switch: true } })).toEqual(may ? ok : undefined)
  expect([sent().length, shown()]).toEqual(may ? [1, { switch: true }] : [0, undefined])
})

// The second promise never settles, so only the store's own time limit can end that command. Ten
// seconds on the fake clock are enough for it.
test.each<[string, Promise<any>]>([
  ['that is refused', Promise.resolve({ success: false, error: 8201 })],
  ['without an answer', new Promise(() => {})],
])('a command %s restores the old values, with a message', async (_, answer) => {
  jest.useFakeTimers()
  stores.deviceData.deviceReportData({ device, data: { data: { switch: false } } })
  jest.mocked(sdk.write).mockReturnValue(answer)
  const outcome = store.sendCmdToDevice({ device, data: { switch: true } })
  // Checked before any time has passed: the new value is shown while the answer is still open, and
  // false returns only after the failure.
  expect(shown()).toEqual({ switch: true })
  await jest.advanceTimersByTimeAsync(10_000)
  expect((await outcome)?.success).toBeFalsy()
  expect(shown()).toEqual({ switch: false })
  expect(notice).toHaveBeenCalledTimes(1)
})

test('no window covers an open panel when an appliance doesn’t answer', async () => {
  const banner = jest.spyOn(Toast, 'error').mockImplementation(() => {})
  jest.mocked(sdk.write).mockResolvedValue({ error: 8201 })
  const close = addOpenPanel(device)
  await store.sendCmdToDevice({ device, data: { switch: true } })
  // Open panels are remembered outside the stores, so the panel has to be closed before an
  // expectation can fail and leave it open for later tests.
  close()
  expect([notice.mock.calls.length, banner.mock.calls.length]).toEqual([0, 1])
})

test('each member of a group gets the command; a deleted group has no members', async () => {
  stores.deviceList.setData(['a', 'b', 'c'].map((sno) => ({ ...device, mac: sno, sno, deviceId: '' })))
  // The empty home and the empty room are there on purpose: the search for a group has to get past
  // entries without `rooms` or `groups`.
  stores.homes.data = [{}, { rooms: [{}, { groups: [{ id: 5, snos: ['c', 'a'] }] }] }]
  const group = { ...device, groupID: 5 }
  expect(await store.sendCmdHaveRes({ device: group, data: { switch: true } })).toEqual([ok, ok])
  // The members follow the order of the device list, a before c, and not that of `snos`. The SDK
  // doesn't list them, so the derived device id takes the place of an SDK id.
  expect(sent()).toEqual([`undefined A${makerKey}`, `undefined C${makerKey}`])
  // There is no `await`: a group without members gets its success at once, as a plain value and
  // not as a promise.
  expect(store.sendCmd({ device: { ...group, groupID: 6 }, data: {} })).toEqual(ok)
  expect(sent()).toHaveLength(2)
})

test('a member of a group that is out of reach is ignored; one that doesn’t answer causes a message', async () => {
  const [near, away] = ['a', 'b'].map((sno) => ({ ...device, mac: sno, sno, deviceId: '' }))
  stores.deviceList.setData([near, away])
  stores.homes.data = [{ rooms: [{ groups: [{ id: 5, snos: ['a', 'b'] }] }] }]
  const group = { ...device, groupID: 5 }
  stores.deviceList.setActiveDevice(group)
  stores.deviceList.bleCapacityMap.set(`A${makerKey}`, controllable)
  // Only the near member has a Bluetooth capacity, so its command has the type `BLE` and succeeds.
  // The other one is sent without a known connection and fails, which must stay silent.
  jest.mocked(sdk.write).mockImplementation(async ({ type }) => (type === 'BLE' ? ok : { error: 8201 }))
  await store.sendCmdHaveRes({ device: group, data: { switch: true } })
  expect(notice).not.toHaveBeenCalled()
  jest.mocked(sdk.write).mockResolvedValue({ error: 8201 })
  await store.sendCmdHaveRes({ device: group, data: { switch: true } })
  // Both members fail now, but only the near one was within reach, so there is one message and not
  // two.
  expect(notice).toHaveBeenCalledTimes(1)
})

// For state requests Wi-Fi comes first: `online` there is enough, even if Bluetooth is
// `controllable`. Bluetooth is asked if it is `controllable` and Wi-Fi is offline. A pump is asked
// over Bluetooth whatever the capacities say, and the cloud is the fallback for the rest.
test.each<[string, string, CapacityState, CapacityState, 'BLE' | 'cloud']>([
  ['a pump', pumpKey, offline, offline, 'BLE'],
  ['an appliance on the Wi-Fi', makerKey, controllable, online, 'cloud'],
  ['one that only Bluetooth reaches', makerKey, controllable, offline, 'BLE'],
  ['one that nothing reaches', makerKey, online, offline, 'cloud'],
])('%s is asked for its state over the connection that reaches it', async (_, productKey, ble, wifi, way) => {
  const appliance = { ...device, productKey, deviceId: `AA01${productKey}` }
  stores.deviceList.bleCapacityMap.set(appliance.deviceId, ble)
  stores.deviceList.wifiCapacityMap.set(appliance.deviceId, wifi)
  await store.getDeviceStatus({ device: appliance })
  expect(jest.mocked(sdk.getDeviceStatus).mock.calls.map(([{ type }]) => type)).toEqual(
    way === 'BLE' ? ['BLE'] : [],
  )
  expect(cloud.sendFullQueryDataApi).toHaveBeenCalledTimes(way === 'cloud' ? 1 : 0)
})

// The columns are the slow command, the later one, what the device reports in between, and what is
// sent again. A repeat needs the same setting in both commands and a report that doesn't
// contradict them: level 2, then 5, with 2 reported gives 5 again, but a reported 1 fits neither
// and was set by hand. Starting or switching off is never repeated in these rows, as that could
// undo what somebody did at the appliance.
test.each<[string, object, object, object, object[]]>([
  ['a stop is sent again', { pour: true, temp: 45 }, { pour: false }, {}, [{ pour: false }]],
  ['the later level is sent again', { level: 2 }, { level: 5 }, { level: 2 }, [{ level: 5 }]],
  ['an appliance that was switched on by hand stays on', { level: 2 }, { power: false }, { power: true }, []],
  ['a start isn’t sent again', { pour: false }, { pour: true, temp: 45 }, { pour: false }, []],
  ['a value that was changed by hand isn’t sent again', { level: 2 }, { level: 5 }, { level: 1 }, []],
  ['a different setting isn’t sent again', { level: 2 }, { light: 5 }, {}, []],
])('when a command arrives after a later one, %s', async (_, slow, later, reported, again) => {
  jest.useFakeTimers()
  const arrival = Promise.withResolvers<object>()
  // Only the first write is held back. The later command gets the usual success at once and so
  // overtakes it.
  jest.mocked(sdk.write).mockReturnValueOnce(arrival.promise)
  void store.sendCmdToDevice({ device, data: slow as never })
  await store.sendCmdToDevice({ device, data: later as never })
  await jest.advanceTimersByTimeAsync(3000)
  stores.deviceData.deviceReportData({ device, data: { data: reported } })
  // Both commands have been sent by now, so whatever follows index 2 was caused by the late
  // arrival.
  const before = jest.mocked(sdk.write).mock.calls.length
  arrival.resolve(ok)
  await jest.advanceTimersByTimeAsync(5000)
  const commands = jest.mocked(sdk.write).mock.calls.map(([{ data }]) => data)
  expect([before, commands.slice(before)]).toEqual([2, again])
})

test('a stop needs no password, and cancels commands that wait for one', async () => {
  jest.useFakeTimers()
  stores.deviceList.wifiCapacityMap.set(deviceId, controllable)
  const password = Promise.withResolvers<boolean>()
  // A gate is a function that resolves to whether the command may go on. This one stays open until
  // the test answers it.
  store.gates.set(deviceId, () => password.promise)
  const start = store.sendCmdToDevice({ device, data: { pour: true } })
  expect(await store.sendCmdToDevice({ device, data: { power: false } })).toEqual(ok)
  // Even the right password must not revive the start: the stop came after it, so it ends as
  // undefined and both calls listed below belong to the stop.
  password.resolve(true)
  // The SDK's own way to the cloud is quick, but its answer doesn't tell whether the appliance has got the command.
  expect([await start, sent()]).toEqual([undefined, ['MQTT sdk1', 'REST']])

  // Over a dead Bluetooth connection only the stop is also sent through the cloud: a start might arrive late.
  store.gates.clear()
  stores.deviceList.bleCapacityMap.set(deviceId, controllable)
  for (const pour of [true, false]) {
    jest.mocked(sdk.write).mockReturnValueOnce(new Promise(() => {}))
    void store.sendCmdToDevice({ device, data: { pour } })
    await jest.advanceTimersByTimeAsync(5000)
  }
  // The first cloud call belongs to the stop further up and is skipped. Of the two commands that
  // got no answer over Bluetooth, only `pour: false` follows.
  expect(jest.mocked(cloud.write).mock.calls.slice(1)).toEqual([[{ device, data: { pour: false } }]])

  store.gates.set(deviceId, async () => false)
  // A value of false alone doesn't make a stop: `password_power` still has to pass the gate, which
  // refuses it.
  expect(await store.sendCmdToDevice({ device, data: { password_power: false } })).toBeUndefined()
})

test('at start-up the SDK scans, old Bluetooth connections are closed and data points are loaded', async () => {
  jest.useFakeTimers()
  jest
    .spyOn(RNQenSDKManagerModule, 'getProductDataPointConfig')
    .mockImplementation(async (productKey) =>
      productKey === makerKey ? { success: true, data: JSON.stringify(described) } : { error: 8203 },
    )
  const attr = { name: 'temp', data_type: 'uint8' }
  const described = { entities: [{ attrs: [null, {}, attr] }] }
  const bleCapability = { netStatus: 2, isLogin: true }
  const opened = { ...device, mac: 'AA02', deviceId: '', id: 'sdk2', bleCapability }
  const inUse = { ...device, mac: 'AA03', deviceId: '', id: 'sdk3', bleCapability }
  // Three appliances look connected to the SDK. The second is being connected when the old
  // connections are closed and the third is the active device, so only `sdk1` may be disconnected.
  stores.deviceList.sdkDeviceList = [{ ...device, id: 'sdk1', bleCapability }, opened, inUse]
  stores.deviceList.setActiveDevice(inUse)
  stores.deviceList.takeSdkList(stores.deviceList.sdkDeviceList)
  jest.mocked(sdk.disconnect).mockResolvedValue({})
  store.startBleScan()
  // Before the SDK is ready, a request to scan must not reach it.
  expect(sdk.startBleScan).not.toHaveBeenCalled()
  // The first start fails: the store stays uninitialised and doesn't ask for the device list, and
  // a second attempt has to be possible.
  jest.mocked(sdk.init).mockResolvedValueOnce({ success: false })
  await store.initWithCurrentLanguage()
  expect([store.isInit, jest.mocked(sdk.getDeviceList).mock.calls.length]).toEqual([false, 0])
  // The SDK's answer is slow, but it has already sent its list as an event.
  jest.mocked(sdk.getDeviceList).mockReturnValue(new Promise(() => {}))
  void store.initWithCurrentLanguage()
  void stores.deviceList.connectBleDevice(opened)
  await jest.advanceTimersByTimeAsync(1200)
  expect([store.isInit, jest.mocked(sdk.startBleScan).mock.calls.length]).toEqual([true, 1])
  expect(jest.mocked(sdk.disconnect).mock.calls).toEqual([[{ id: 'sdk1' }, 'BLE']])
  // Moves no time, but lets promises that are still pending settle, so that the data points are in
  // place. The null and the attribute without a name have been dropped from them.
  await jest.advanceTimersByTimeAsync(0)
  expect(store.dataPointConfig).toEqual({ [makerKey]: { entities: [{ attrs: [attr] }] } })
})
