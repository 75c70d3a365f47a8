import { runInAction } from 'mobx'
import { settings } from '@/config/settings'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import '@/stores/connectState/register'
import { stores } from '@/stores/registry'
import { continueToNaming } from './afterAdding'

const { configWifi, connectState } = stores
const { Success, Failure, Idle } = ConfigState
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
  sno: `sno-${device.mac}`,
  configState,
  configPercent: 0,
})

const opened = jest.fn()
const openFrom = (list: string) =>
  jest
    .spyOn(navigation, 'routes')
    .mockReturnValue(['Main', list, 'BleConnectProgress'].map((name) => ({ key: name, name })))

beforeEach(() => {
  jest.clearAllMocks()
  stores.resetAccount()
  jest.spyOn(navigation, 'navigate').mockImplementation(opened)
  openFrom('DiscoverDevices')
})

test.each<[string, ConfigQueueItem[], string, ConfigState[]]>([
  [
    'a pump gets no questions about its name and room',
    [entry(pump, Success), entry(maker, Idle)],
    'Main',
    [Idle],
  ],
  [
    'the list opens again if others were picked, too',
    [entry(pump, Success), entry(maker, Failure)],
    'DiscoverDevices',
    [Failure],
  ],
  [
    'an appliance with Wi-Fi is named, and so are those added with it',
    [entry(pump, Success), entry(maker, Success), entry(near('AA03', makerN75), Failure)],
    'DeviceNaming',
    [Success, Success, Failure],
  ],
])('at the end, %s', (_, list, page, left) => {
  runInAction(() => {
    connectState.deviceList = list
  })
  continueToNaming(stores, opened)
  expect(opened.mock.calls.map(([name]) => name)).toEqual([page])
  expect(connectState.deviceList.map(({ configState }) => configState)).toEqual(left)
  if (page === 'DeviceNaming') expect(configWifi.deviceList.map(({ mac }) => mac)).toEqual(['AA01', 'AA02'])
})

test('a pump that was picked in the catalogue is named', () => {
  openFrom('BleAdd')
  runInAction(() => {
    connectState.deviceList = [entry(pump, Success)]
  })
  continueToNaming(stores, opened)
  expect(opened).toHaveBeenCalledWith('DeviceNaming')
  expect(configWifi.deviceList.map(({ mac }) => mac)).toEqual(['AA01'])
})
