import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import type { DeviceRecord } from '@/services/device/types'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import * as cloud from '@/services/rest/device'
import * as sdk from '@/services/sdk/deviceManager'
import '@/stores/adding'
import { stores } from '@/stores/registry'
import { BatchProvisioningController, type ControllerInputs } from './BatchProvisioningController'

jest.mock('@/services/rest/device')
jest.mock('@/services/rest/homes')
jest.mock('@/services/sdk/deviceManager')
jest.mock('@/services/onboarding/telemetry')

const { connectState, deviceList } = stores
const { Success, Failure, Waiting, Idle, Processing } = ConfigState
const { pumpR86, makerN75 } = settings.products
const near = (mac: string, { productKey }: { productKey: string }): DeviceRecord => ({
  mac,
  productKey,
  did: `did-${mac}`,
  bleCapability: { netStatus: 1, isLogin: false },
})
const pump = near('AA01', pumpR86)
const maker = near('AA02', makerN75)
const entry = (device: DeviceRecord, configState: ConfigState): ConfigQueueItem => ({
  ...device,
  name: 'New',
  sno: `sno-${device.mac}`,
  configState,
  configPercent: 0,
})

const steps: unknown[][] = []
const navigation = {
  navigate: (name: string, { devices, configModel }: any) =>
    steps.push([
      name,
      ...(devices?.map(({ mac }: DeviceRecord) => mac) ?? [configModel.productConfig.m2mProtoc]),
    ]),
  popToTop: () => steps.push(['home']),
}
const controller = (inputs: Partial<ControllerInputs> = {}) =>
  new BatchProvisioningController(stores, { navigation, enable: true, ...inputs })

beforeEach(() => {
  jest.clearAllMocks()
  globals.token = 'token'
  stores.resetAccount()
  steps.length = 0
  jest.mocked(sdk.getDeviceList).mockResolvedValue({ success: true, data: [pump, maker] })
  jest.mocked(cloud.getUserDeviceList).mockResolvedValue({ success: true, code: 200, data: [] })
  jest.mocked(cloud.editDeviceName).mockResolvedValue({ success: false, code: 0 })
})

afterEach(() => stores.resetAccount())

test.each<[string, ConfigQueueItem[], unknown[]]>([
  ['pumps need no questions', [entry(pump, Success)], ['home']],
  [
    'others are named, whatever else went wrong',
    [entry(pump, Success), entry(maker, Success), entry(near('AA03', makerN75), Failure)],
    ['DeviceNaming', 'AA01', 'AA02'],
  ],
  [
    'the reason is told of the one that failed, not of the first',
    [entry(maker, Idle), entry(pump, Processing)],
    ['ConfigDeviceFail', 'BLE'],
  ],
])('at the end, %s', async (_, list, step) => {
  connectState.setDeviceList(list)
  connectState.markProcessingAsFailure()
  await controller().finish()
  expect(steps).toEqual([step])
  expect(connectState.hasFinish).toBe(false)
})

test('only the page opened last acts, with its own network and its own kind', () => {
  const send = jest.mocked(sdk.setDeviceOnboardingDeploy).mockReturnValue(new Promise(() => {}))
  const below = controller({ ssid: { wifiSSID: 'Home', key: 'old' } })
  const above = controller({
    ssid: { wifiSSID: 'Home', key: 'new' },
    sdkDevicePredicate: ({ productKey }) => productKey === makerN75.productKey,
  })
  const macs = () => connectState.deviceList.map(({ mac }) => mac)
  const closeBelow = below.begin()
  below.update(below.inputs)
  runInAction(() => {
    deviceList.sdkBleDevices = [pump, maker]
  })
  expect(macs()).toEqual(['AA01', 'AA02'])
  const closeAbove = above.begin()
  expect(macs()).toEqual(['AA02'])
  above.update(above.inputs)
  below.update({ ...below.inputs })
  above.configDevice(maker as ConfigQueueItem)
  expect(send.mock.calls.map(([{ password }]) => password)).toEqual(['new'])
  closeAbove()
  expect(macs()).toEqual(['AA02', 'AA01'])
  below.configDevice(pump as ConfigQueueItem)
  closeBelow()
  // A run goes on without a page, and so does what waits for its end.
  expect(connectState.deviceList.map(({ configState }) => configState)).toEqual([Processing, Waiting])
})

test('while Bluetooth is off, what was picked waits', async () => {
  jest.useFakeTimers()
  jest.mocked(sdk.setDeviceOnboardingDeploy).mockReturnValue(new Promise(() => {}))
  const page = controller({ ssid: { wifiSSID: 'Home', key: 'key' } })
  const close = page.begin()
  page.update(page.inputs)
  connectState.setDeviceList([entry(maker, Waiting), entry(near('AA03', makerN75), Waiting)])
  const statesAfter = async (enable: boolean) => {
    page.update({ ...page.inputs, enable })
    await jest.advanceTimersByTimeAsync(1000)
    return connectState.deviceList.map(({ configState }) => configState)
  }
  expect(await statesAfter(true)).toEqual([Processing, Waiting])
  expect(await statesAfter(false)).toEqual([Failure, Waiting])
  expect(await statesAfter(true)).toEqual([Failure, Processing])
  close()
  jest.useRealTimers()
})
