/*
 * Runs finishAdding on the real stores and checks where a batch leads once it has ended. Each row
 * of the table gives the list of appliances, the page that must open and the macs this page is
 * handed. One mock takes both ways of navigating, the `go` argument and the root navigation, so a
 * case that opened two pages, or none, would fail.
 */
import { runInAction } from 'mobx'
import { settings } from '@/config/settings'
import { navigation } from '@/services/navigation'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { editDeviceName } from '@/services/rest/device'
import '@/stores/connectState/register'
import { stores } from '@/stores/registry'
import { finishAdding } from './afterAdding'

jest.mock('@/services/rest/device')

const { connectState } = stores
const { Success, Failure, Idle } = ConfigState
const { pumpR86, makerN75 } = settings.products
const near = (mac: string, { productKey }: { productKey: string }) => ({
  mac,
  productKey,
  did: `did-${mac}`,
  bleCapability: { netStatus: 1, isLogin: false },
})
const pump = near('AA01', pumpR86)
const maker = near('AA02', makerN75)
const entry = (device: ReturnType<typeof near>, configState: ConfigState): ConfigQueueItem => ({
  ...device,
  name: `Name ${device.mac}`,
  sno: `sno-${device.mac}`,
  configState,
  configPercent: 0,
})

const opened = jest.fn()

beforeEach(() => {
  jest.clearAllMocks()
  stores.resetAccount()
  jest.spyOn(navigation, 'navigate').mockImplementation(opened)
  // The cloud refuses each new name here, so the cases also show that the next page opens when
  // naming didn't work.
  jest.mocked(editDeviceName).mockResolvedValue({ success: false })
})

/**
 * One object for all rows of the table: the last check asks with `list.includes(failed)`, which
 * compares by reference.
 */
const failed = entry(near('AA03', makerN75), Failure)
/**
 * The pump of the first row with one flag more. The flag alone turns the expected page from Main
 * to DeviceNaming.
 */
const fromBleAdd = { ...entry(pump, Success), isFromBleAdd: true }
test.each<[string, ConfigQueueItem[], string, string[]]>([
  ['a pump opens the home page, also while others have failed', [entry(pump, Success), failed], 'Main', []],
  [
    'an appliance with Wi-Fi is named, and so are those added with it',
    [entry(pump, Success), entry(maker, Success), failed],
    'DeviceNaming',
    ['AA01', 'AA02'],
  ],
  ['a pump that was picked in the catalogue is named', [fromBleAdd], 'DeviceNaming', ['AA01']],
  ['without a success, the failure is explained', [entry(pump, Idle), failed], 'ConfigDeviceFail', []],
])('at the end, %s', async (_, list, page, named) => {
  runInAction(() => {
    connectState.deviceList = list
  })
  await finishAdding(stores, opened)
  expect(opened.mock.calls.map(([name]) => name)).toEqual([page])
  // Main is opened without params, so its list of devices counts as empty.
  const devices: ConfigQueueItem[] = opened.mock.lastCall![1]?.devices ?? []
  expect(devices.map(({ mac }) => mac)).toEqual(named)
  // Only a pump that isn't named by the user gets its name here.
  expect(jest.mocked(editDeviceName).mock.calls.map(([{ name }]) => name)).toEqual(
    page === 'Main' ? ['Name AA01'] : [],
  )
  // The one whose failure is explained can be picked again.
  expect(connectState.find(failed)?.configState).toBe(
    page === 'ConfigDeviceFail' ? Idle : list.includes(failed) ? Failure : undefined,
  )
})
