import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import type { DeviceRecord, SdkResult } from '@/services/device/types'
import { BleConnectMilestone, ConfigState } from '@/services/onboarding/types'
import * as cloud from '@/services/rest/device'
import * as sdk from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import '../adding'
import { stores } from '../registry'

jest.mock('@/services/rest/device')
jest.mock('@/services/rest/homes')
jest.mock('@/services/sdk/deviceManager')
jest.mock('@/services/onboarding/telemetry')
jest.mock('@/services/toast')

const { pumpR86, makerN75 } = settings.products
const { connectState, bleConnectState, deviceList, deviceCacheList, configWifi, homes } = stores
const { Idle, Waiting, Processing, Success, Failure } = ConfigState

const near = (mac: string, { productKey }: { productKey: string }): DeviceRecord => ({
  id: `sdk-${mac}`,
  mac,
  productKey,
  isBind: false,
  bleCapability: { netStatus: 1, isLogin: false, profile: { configured: false } },
})
const pump = near('AA01', pumpR86)
const maker = near('AA02', makerN75)
const other = near('AA03', makerN75)
const network = { wifiSSID: 'Nursery', key: 'sleep well' }
const bound = { success: true, code: 200, data: { sno: 'SN', deviceSourceType: 1 } }

/** The answers of the SDK to the networks that appliances were sent. */
let sent: ((answer: SdkResult) => void)[]
const states = () => connectState.deviceList.map(({ configState }) => configState)
const binds = () => jest.mocked(cloud.bindDevice).mock.calls.map(([{ mac, homeId }]) => `${mac} ${homeId}`)
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000)
const scan = (...devices: DeviceRecord[]) => {
  deviceList.hearSdkList(devices)
  connectState.syncSdkDevices(deviceList.sdkBleDevices)
}
const pick = (...devices: DeviceRecord[]) => {
  for (const device of devices) connectState.markDeviceWaiting(device, network)
}
const home = (id: number) => ({
  id,
  owner: true,
  rooms: [{ id: id * 10, homeId: id, devices: [], groups: [] }],
})

beforeEach(async () => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  globals.token = 'token'
  stores.resetAccount()
  sent = []
  jest.mocked(sdk.connect).mockResolvedValue({ success: true })
  jest
    .mocked(sdk.setDeviceOnboardingDeploy)
    .mockImplementation(() => new Promise((resolve) => sent.push(resolve)))
  // Each question for the list is followed by the list itself.
  jest.mocked(sdk.getDeviceList).mockImplementation(async () => {
    deviceCacheList.setCache([pump, maker, other])
    return { success: true, data: [pump, maker, other] }
  })
  jest.mocked(cloud.getUserDeviceList).mockResolvedValue({ success: true, code: 200, data: [] })
  jest.mocked(cloud.bindDevice).mockResolvedValue(bound)
  runInAction(() => {
    homes.data = [home(1), home(2)] as never
    homes.current = 1
  })
  scan(pump, maker, other)
})
afterEach(() => {
  stores.resetAccount()
  jest.useRealTimers()
})

test('those that are picked come one after the other, each bound and seen before it counts', async () => {
  const watched = jest.fn()
  bleConnectState.start(pump, { onSuccess: watched })
  pick(pump, maker)
  await pass(3)
  expect([states(), bleConnectState.milestone]).toEqual([
    [Processing, Waiting, Idle],
    BleConnectMilestone.BleConnected,
  ])
  for (let tenths = 0; connectState.hasStartConfig && tenths < 50; tenths++) await pass(0.1)
  expect([states(), bleConnectState.configState, connectState.wifiOnboardingMilestone]).toEqual([
    [Success, Waiting, Idle],
    Success,
    3,
  ])
  await pass(0.5)
  expect([states(), connectState.wifiOnboardingMilestone]).toEqual([[Success, Processing, Idle], 0])
  expect(sdk.setDeviceOnboardingDeploy).toHaveBeenCalledWith(
    expect.objectContaining({ id: maker.id, ssid: network.wifiSSID, password: network.key }),
  )

  const [{ processHandler: tell }] = jest.mocked(sdk.setDeviceOnboardingDeploy).mock.lastCall as any
  tell({ data: 'QEN_ROUTER_CONNECT_RESULT', code: 0 })
  expect(connectState.wifiOnboardingMilestone).toBe(0)
  tell({ data: { event: 'qen_config_success' } })
  tell({ data: 'QEN_CONNECT_SUCCESS' })
  expect(connectState.wifiOnboardingMilestone).toBe(2)
  await pass(30)
  expect(connectState.deviceList[1].configPercent).toBe(0.3)
  jest.mocked(sdk.getDeviceList).mockResolvedValue({ success: true, data: [] })
  sent[0]({ success: true, data: maker })
  await pass(5)
  connectState.cancelConfigDevice(connectState.deviceList[1])
  expect([binds(), states()]).toEqual([
    ['AA01 1', 'AA02 1'],
    [Success, Processing, Idle],
  ])
  deviceCacheList.setCache([maker])
  expect([states(), connectState.hasStartConfig]).toEqual([[Success, Success, Idle], false])
})

const bindAnswers = (answer: object) => () => {
  jest.mocked(cloud.bindDevice).mockResolvedValue({ success: false, ...answer })
  sent[0]({ success: true, data: maker })
}
test.each<[string, () => void, number, string, object | undefined]>([
  ['the appliance refuses', () => sent[0]({ success: false }), 2, 'Couldn’t connect by Bluetooth', undefined],
  ['nobody answers', () => {}, 101, 'Couldn’t connect by Bluetooth', undefined],
  ['it is somebody else’s', bindAnswers({ code: '2000045' }), 2, 'This device belongs to another', {}],
  ['the server has its own words', bindAnswers({ code: 7, message: 'Too busy' }), 2, 'Too busy', {}],
  ['it has none that can be read', bindAnswers({ code: 7, message: '服务器忙' }), 2, 'Couldn’t link', {}],
  ['Bluetooth goes', () => connectState.hold('OPEN_BLUETOOTH_TIPS'), 1, 'Please turn on Bluetooth', {}],
])(
  'when %s it has failed and is told of by name, and the next one follows',
  async (_, happen, seconds, text, reason) => {
    pick(maker, other)
    await pass(1)
    happen()
    await pass(seconds)
    connectState.release()
    await pass(1)
    expect(states()).toEqual([Idle, Failure, Processing])
    expect(Toast.error).toHaveBeenCalledTimes(1)
    const [told, title] = jest.mocked(Toast.error).mock.lastCall!
    expect([told, title]).toEqual([expect.stringContaining(text), connectState.deviceList[1].name])
    expect(connectState.deviceList[1].reason).toEqual(reason && { text: told })
  },
)

test('answers that come after their run has ended reach nobody', async () => {
  pick(maker, other)
  await pass(102)
  sent[0]({ success: true, data: maker })
  await pass(1)
  expect([states(), binds()]).toEqual([[Idle, Failure, Processing], []])
  // It has joined the Wi-Fi too late: it can be tried again.
  connectState.removeFinishedDevices()
  scan(pump, { ...maker, bleCapability: { ...maker.bleCapability!, profile: { configured: true } } }, other)
  expect(states()).toEqual([Idle, Processing, Idle])

  const answer = Promise.withResolvers<any>()
  jest.mocked(cloud.bindDevice).mockReturnValue(answer.promise)
  sent[1]({ success: true, data: other })
  await pass(1)
  connectState.cancelConfigDevice(connectState.deviceList[1])
  expect(states()).toEqual([Idle, Processing, Idle])
  connectState.endConfig()
  jest.mocked(cloud.getUserDeviceList).mockClear()
  jest.mocked(Toast.error).mockClear()
  answer.resolve({ success: false, code: 2000045 })
  await pass(1)
  expect(Toast.error).not.toHaveBeenCalled()
  expect(cloud.getUserDeviceList).toHaveBeenCalled()
})

test('a log-out in the middle leaves nothing for the next account', async () => {
  bleConnectState.start(maker)
  pick(maker, other)
  await pass(1)
  stores.resetAccount()
  expect([connectState.deviceList, configWifi.password, bleConnectState.active]).toEqual([
    [],
    undefined,
    false,
  ])
  sent[0]({ success: true, data: maker })
  await pass(10)
  expect([binds(), connectState.hasStartConfig]).toEqual([[], false])
})

test('an appliance comes into the home in which its run began, with its former remark', async () => {
  runInAction(() => {
    deviceList.data = [{ ...maker, remark: '{"a":1}' }]
  })
  pick(maker)
  await pass(1)
  homes.selectHome(2)
  sent[0]({ success: true, data: maker })
  await pass(1)
  expect(cloud.bindDevice).toHaveBeenCalledWith(
    expect.objectContaining({ homeId: 1, roomId: 10, remark: '{"a":1}' }),
  )
})

test('the list keeps what was picked, starts who can, and changes only when something has', async () => {
  connectState.hold()
  pick(maker)
  scan(pump)
  expect(states()).toEqual([Idle, Waiting])
  const { deviceList: before } = connectState
  scan({ ...pump, bleCapability: { ...pump.bleCapability!, rssi: -40 } })
  expect(connectState.deviceList).toBe(before)

  pick(pump)
  connectState.release()
  await pass(0.5)
  expect(states()).toEqual([Processing, Waiting])
  connectState.cancelConfigDevice(connectState.deviceList[0])
  expect([states(), connectState.hasStartConfig]).toEqual([[Idle, Waiting], false])
  scan({ ...pump, isBind: true })
  expect(states()).toEqual([Waiting])
})
