/*
 * Runs the registry's `configWifi` store through adding, naming, saving, removing and resetting
 * appliances. Product lookups are mocked so that only the key 'central' means a central control.
 * The tests share one store, so it is reset and the home's device list is refilled before each of
 * them.
 */
import { runInAction } from 'mobx'
import type { DeviceRecord } from '@/services/device/types'
import * as lookups from '@/services/products/ProductLookups'
import * as api from '@/services/rest/device'
import { stores } from './registry'

const { configWifi, deviceList } = stores
const device = (mac: string, more: object = {}) => ({ mac, productKey: 'plain', ...more }) as DeviceRecord
/**
 * The lamp's `rootDeviceId` equals this `did`, which makes it a sub-device of the gateway.
 */
const gateway = device('AA00', { productKey: 'central', did: 'G' })
const lamp = device('BB11', { rootDeviceId: 'G' })
/**
 * Of the central product too, but without a `did`, so it brings no sub-devices along.
 */
const group = device('', { productKey: 'central', groupID: 7, name: 'Kitchen' })
const names = () => configWifi.deviceList.map(({ name }) => name)

beforeEach(() => {
  jest
    .spyOn(lookups, 'getItemCoveringPk')
    .mockImplementation((key) => ({ isCenterControlProduct: key === 'central' }) as any)
  runInAction(() => {
    deviceList.data = [gateway, lamp, device('DD33')]
  })
  configWifi.resetAccount()
})

test('each appliance is listed once, a central control together with its sub-devices', () => {
  // Two are given and the lamp follows its gateway, which makes three. In the next call 'aa00' and
  // the group are already listed, so only CC22 counts.
  expect(configWifi.addDevice([gateway, group])).toBe(3)
  expect(configWifi.addDevice([device('aa00', { productKey: 'central' }), group, device('CC22')])).toBe(1)
  // 'chen' is the end of 'Kitchen': a group keeps its own name, while the devices' names end in
  // their MAC's last four characters.
  expect(names().map((name) => name?.slice(-4))).toEqual(['AA00', 'chen', 'BB11', 'CC22'])
  configWifi.editDeviceName({ mac: 'bb11', productKey: 'plain', name: 'Lamp' })
  expect(names()[2]).toBe('Lamp')
})

test('all names are sent, of bound appliances only', async () => {
  const rename = jest.spyOn(api, 'editDeviceName').mockResolvedValueOnce({ success: false, code: 7 })
  rename.mockResolvedValue({ success: true, code: 200 })
  configWifi.addDevice([device('CC22', { sno: 'S' }), device('EE44', { sno: 'T' }), device('FF55')])
  configWifi.editDeviceName({ ...device('CC22'), name: 'Night lamp' })
  // The first call has one refused name and gives false. The second sends both names again,
  // including the one already accepted.
  expect([await configWifi.saveNames(), await configWifi.saveNames()]).toEqual([false, true])
  const sent = rename.mock.calls.map(([{ mac, name }]) => [mac, name])
  // Two requests belong to each call, as FF55 has no `sno` and is skipped; `slice(2)` leaves those
  // of the second.
  expect(sent.slice(2)).toEqual([
    ['CC22', 'Night lamp'],
    ['EE44', '-EE44'],
  ])
})

test('sub-devices stay listed as long as their central control', () => {
  configWifi.addDevice([gateway])
  // Refused, because the gateway stays; below, both go together.
  configWifi.removeDevice([lamp])
  expect(configWifi.deviceList).toHaveLength(2)
  configWifi.removeDevice([gateway, lamp])
  expect(configWifi.deviceList).toEqual([])
})

test('the next account gets neither the appliances nor the Wi-Fi password of the last one', () => {
  configWifi.update({ NETWORKED_SSID: 'home', password: 'secret' })
  configWifi.addDevice([lamp])
  configWifi.resetAccount()
  const { NETWORKED_SSID, password, deviceList: added } = configWifi
  expect([NETWORKED_SSID, password, ...added].filter(Boolean)).toEqual([])
})
