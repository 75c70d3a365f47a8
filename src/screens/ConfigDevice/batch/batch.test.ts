import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import * as cloud from '@/services/rest/device'
import * as sdk from '@/services/sdk/deviceManager'
import '@/stores/adding'
import { stores } from '@/stores/registry'
import { BatchProvisioningController, type ControllerInputs } from './BatchProvisioningController'
import { leadOn } from './ending'

jest.mock('@/services/rest/device')
jest.mock('@/services/rest/homes')
jest.mock('@/services/sdk/deviceManager')
jest.mock('@/services/onboarding/telemetry')

const { configWifi, connectState, deviceList } = stores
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

const opened = jest.fn()
const controller = (inputs: Partial<ControllerInputs> = {}) =>
  new BatchProvisioningController(stores, { enable: true, ...inputs })

beforeEach(() => {
  jest.clearAllMocks()
  globals.token = 'token'
  stores.resetAccount()
  jest.spyOn(navigation, 'navigate').mockImplementation(opened)
  jest
    .spyOn(navigation, 'routes')
    .mockReturnValue(['Main', 'DiscoverDevices', 'BleConnectProgress'].map((name) => ({ key: name, name })))
  jest.mocked(sdk.getDeviceList).mockResolvedValue({ success: true, data: [pump, maker] })
  jest.mocked(cloud.getUserDeviceList).mockResolvedValue({ success: true, code: 200, data: [] })
  jest.mocked(cloud.editDeviceName).mockResolvedValue({ success: false, code: 0 })
})

afterEach(() => stores.resetAccount())

test.each<[string, ConfigQueueItem[], string, ConfigState[]]>([
  ['a pump needs no questions', [entry(pump, Success), entry(maker, Idle)], 'Main', [Idle]],
  [
    'whoever picked others, too, comes back to them',
    [entry(pump, Success), entry(maker, Failure)],
    'DiscoverDevices',
    [Failure],
  ],
  [
    'what has Wi-Fi is named, together with the rest',
    [entry(pump, Success), entry(maker, Success), entry(near('AA03', makerN75), Failure)],
    'DeviceNaming',
    [Success, Success, Failure],
  ],
])('at the end, %s', async (_, list, page, left) => {
  connectState.setDeviceList(list)
  await leadOn(stores, opened)
  expect(opened.mock.calls.map(([name]) => name)).toEqual([page])
  expect(connectState.deviceList.map(({ configState }) => configState)).toEqual(left)
  if (page === 'DeviceNaming') expect(configWifi.deviceList.map(({ mac }) => mac)).toEqual(['AA01', 'AA02'])
})

test('only the page opened last acts, with its own kind', () => {
  const network = { wifiSSID: 'Home', key: 'key' }
  jest.mocked(sdk.setDeviceOnboardingDeploy).mockReturnValue(new Promise(() => {}))
  const below = controller()
  const above = controller({ sdkDevicePredicate: ({ productKey }) => productKey === makerN75.productKey })
  const macs = () => connectState.deviceList.map(({ mac }) => mac)
  const closeBelow = below.begin()
  runInAction(() => {
    deviceList.sdkBleDevices = [pump, maker]
  })
  expect(macs()).toEqual(['AA01', 'AA02'])
  const closeAbove = above.begin()
  expect(macs()).toEqual(['AA02'])
  below.update({ enable: false })
  connectState.markDeviceWaiting(maker, network)
  expect(connectState.hasStartConfig).toBe(true)
  below.update({ enable: true })
  closeAbove()
  expect(macs()).toEqual(['AA02', 'AA01'])
  connectState.markDeviceWaiting(pump)
  closeBelow()
  // A run goes on without a page, and so does what waits for its end.
  expect(connectState.deviceList.map(({ configState }) => configState)).toEqual([Processing, Waiting])
})
