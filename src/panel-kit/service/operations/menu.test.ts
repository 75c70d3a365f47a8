/*
 * Tests the operations the way panels use them, by name through a `TemplateService`, with the
 * app's real stores. Navigation and info toasts are replaced by spies, and tests that reach the
 * servers put their own answers in `window.fetch`. The stores are shared between the tests, so
 * each one starts from a reset account and sets the homes and devices it needs.
 */
import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import { TemplateService } from '@/panel-kit/service/TemplateService'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import { stores } from '@/stores/registry'

/**
 * Neither device has a `did` or a `deviceSourceType`; tests add these where they matter.
 */
const pump = { mac: 'A4C138000086', productKey: settings.products.pumpR86.productKey, name: 'Pump-86' }
const maker = { mac: 'A4C138000075', productKey: settings.products.makerN75.productKey }
/**
 * Looks the function up anew on each call. A misspelt name gives undefined, so the call throws and
 * the test fails.
 */
const panelOf = (device: DeviceRecord) => {
  const service = new TemplateService(stores, { device })
  return (name: string, ...args: unknown[]): any => service.operation(name)!(...args)
}

beforeEach(() => {
  stores.resetAccount()
  // The empty implementations keep pages and toasts from opening, while the calls are still
  // recorded.
  jest.spyOn(navigation, 'navigate').mockImplementation()
  jest.spyOn(Toast, 'info').mockImplementation()
})
afterEach(() => jest.restoreAllMocks())

// Each row lists the ids expected before the two entries that appear in every menu. A group can be
// shared but has no info page, and a demo device has neither entry.
test.each<[string, DeviceRecord, string[]]>([
  ['the owner’s appliance on Wi-Fi', { ...maker, deviceSourceType: 1 }, ['deviceInfo', 'deviceshare']],
  ['an appliance that somebody else shares', { ...maker, deviceSourceType: 2 }, ['deviceInfo']],
  ['a pump on Bluetooth, which can’t be shared', { ...pump, deviceSourceType: 1 }, ['deviceInfo']],
  ['a group of appliances that can be shared', { ...maker, groupID: 7 }, ['deviceshare']],
  ['a demo appliance', { ...maker, isVirtual: true }, []],
])('the menu of %s', (_case, device, first) => {
  const call = panelOf(device)
  // The menu is a list of sections, and panels expect exactly one; `others` would catch a second.
  const [items, ...others] = call('getUniversalMenu')
  expect(items.map(({ id }: { id: string }) => id)).toEqual([...first, 'McuOta', 'deviceUseHelp'])
  expect(others).toEqual([])
  // Renaming is allowed under the same condition as the info page, so the first entry foretells
  // the answer.
  expect(call('isSupportRename')).toBe(first.includes('deviceInfo'))
})

test('menu entries work without `this`, and open pages for the current device', () => {
  const service = new TemplateService(stores, { device: pump })
  // The pump can't be shared, so its menu has three entries; the gap skips the firmware update.
  const [[info, , help]] = (service as any).getUniversalMenu()
  // Changed between building the menu and pressing its entries. The pages must open for the maker,
  // which fails if an entry keeps the device it was built with.
  service.updateDevice({ ...maker, name: '-' })
  info.onPress()
  help.onPress()
  const { mac, productKey } = maker
  expect(jest.mocked(navigation.navigate).mock.calls).toEqual([
    ['DeviceInfo', { mac, productKey }],
    ['DeviceFAQ', { device: expect.objectContaining(maker), title: 'Help', type: 'FromDevice' }],
  ])
})

test('only a home’s owner can choose a room for a device', () => {
  const call = panelOf(pump)
  const home = { id: 3, rooms: [] }
  // The stores are MobX state, so changes are wrapped in an action.
  runInAction(() => {
    stores.homes.current = 3
    stores.homes.data = [home as never]
  })
  // An earlier selection shows whether a refused call leaves it untouched.
  stores.configWifi.pushDevice([maker])
  call('goEditRooms')
  expect([jest.mocked(navigation.navigate).mock.calls.length, stores.configWifi.deviceList]).toEqual([
    0,
    [maker],
  ])
  // The user is told why nothing opened, and only once.
  expect(Toast.info).toHaveBeenCalledTimes(1)
  runInAction(() => {
    stores.homes.data = [{ ...home, owner: true } as never]
  })
  call('goEditRooms')
  // Just the pump: the maker selected before has been replaced, not joined.
  expect(stores.configWifi.deviceList).toEqual([pump])
  expect(navigation.navigate).toHaveBeenCalledWith('SelectRoom', { hid: 3, type: 'distribution_templates' })
})

test('only known sub-devices can be deleted', async () => {
  window.fetch = jest.fn(async () => ({ ok: true, status: 200, json: async () => ({ code: 200 }) })) as never
  // Collects the bodies of DELETE requests only, so other requests made along the way don't
  // disturb the checks.
  const removed = () =>
    jest
      .mocked(window.fetch)
      .mock.calls.flatMap(([, given]) => (given?.method === 'DELETE' ? given.body : []))
  runInAction(() => {
    stores.homes.current = 3
    stores.homes.data = [{ id: 3, rooms: [], owner: true } as never]
    stores.deviceList.data = [pump, { ...maker, did: 'd1' }]
  })
  globals.token = 'token'
  const call = panelOf(pump)
  expect(await call('deleteSubDevice', { did: 'other' })).toEqual({ success: false })
  // The pump has no `did` either, and must not be taken for the sub-device.
  expect(await call('deleteSubDevice', {})).toEqual({ success: false })
  // Both refusals came without a request to delete anything.
  expect(removed()).toEqual([])
  expect(await call('deleteSubDevice', { did: 'd1' })).toMatchObject({ success: true })
  // The panel gave only the `did`, yet the request contains the `mac`, so the record was taken
  // from the device list.
  expect(removed()).toEqual([expect.stringContaining(maker.mac)])
})

test('without a device, which arrives as null from web pages, the panel’s own is used', () => {
  runInAction(() => {
    // Only the listed pump has the remark; the one given to the panel has none. The result
    // therefore proves that the list was searched for the panel's device.
    stores.deviceList.data = [{ ...pump, remark: '{"a":1}' }]
  })
  expect(panelOf(pump)('getRemark', null)).toEqual({ a: 1 })
})

// Both answers carry the same `cityId`, and only the text tells them apart. Neither needs the list
// of cities.
test.each([
  ['has none set', '{"timezone_id":"-1"}', { displayName: 'Not set', name: '', cityId: '-1' }],
  ['is unknown to the servers', '', { displayName: '', name: '', cityId: '-1' }],
])('the time zone of an appliance that %s', async (_, text, expected) => {
  window.fetch = jest.fn(async () => ({ ok: true, status: 200, text: async () => text })) as never
  expect(await panelOf(maker)('getDeviceTimeZone')).toEqual(expected)
})
