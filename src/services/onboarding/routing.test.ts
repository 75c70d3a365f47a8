/*
 * Checks which page opens, and with which parameters, when setup of a product starts. Navigation
 * and toasts are replaced by spies, and `opened` returns the recorded calls as lists of arguments.
 * `goToConfig` can be awaited, but `getToConfigWifi` starts it without returning a promise, so its
 * test waits one timer turn.
 */
import { globals } from '@/config/globals'
import type { IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { getItemForPk } from '@/services/products/productService'
import { navigation } from '../navigation'
import { ports } from '../ports'
import { Toast } from '../toast'
import { getToConfigWifi, goToConfig } from './routing'

const product = { productKey: 'pk', productSecret: '' }
const { pumpR86, makerN75 } = settings.products
const opened = () => jest.mocked(navigation.navigate).mock.calls

beforeEach(() => {
  jest.spyOn(navigation, 'navigate').mockImplementation()
  jest.spyOn(Toast, 'info').mockImplementation()
})
afterEach(() => jest.restoreAllMocks())

// The first mode decides: AUTO means WAVE_CAST, and none at all means SOFT_AP. NFC isn't
// supported, so the product's other way is taken; for `['NFC', 'AUTO']` that is WAVE_CAST. With
// NFC alone nothing opens and a toast appears.
test.each<[IProduct['networkConfigType'], string | undefined]>([
  [['AUTO'], 'WAVE_CAST'],
  [undefined, 'SOFT_AP'],
  [[], 'SOFT_AP'],
  [['BT_WIFI', 'AUTO'], 'BT_WIFI'],
  [['LAN'], 'LAN'],
  [['NFC', 'SOFT_AP'], 'SOFT_AP'],
  [['NFC', 'AUTO'], 'WAVE_CAST'],
  [['NFC'], undefined],
])('a product with the modes %j starts with %s', async (networkConfigType, type) => {
  // Both values compete with those of `goToConfig`: the caller's `productKey` wins over the
  // product's, but `from` is overwritten.
  const routerParams = { from: 'elsewhere', productKey: 'other' }
  await goToConfig({ item: { ...product, networkConfigType }, routerParams })
  const params = { productKey: 'other', from: 'productType', configModel: expect.objectContaining({ type }) }
  expect(opened()).toEqual(type ? [['WifiSelect', expect.objectContaining(params)]] : [])
  expect(Toast.info).toHaveBeenCalledTimes(type ? 0 : 1)
})

test('a user who doesn’t own the home can only give its appliances another Wi-Fi', async () => {
  jest.spyOn(ports, 'ownsHome').mockResolvedValue(false)
  await goToConfig({ item: product })
  expect(opened()).toEqual([])
  // Passing a `device` skips the question of who owns the home.
  await goToConfig({ item: product, device: { mac: 'A1', productKey: makerN75.productKey } })
  expect(opened().map(([route]) => route)).toEqual(['WifiSelect'])
})

test('setup of a pump opens its guide, or the search if it has none', async () => {
  const pump = getItemForPk(pumpR86.productKey)!
  const { bleAddConfig } = pump
  for (const content of [[{ title: 'Hold the button' }], []]) {
    // `goToConfig` looks the product up again by its key, so the guide is changed on the shared
    // object and has to be put back after the loop.
    pump.bleAddConfig = { content }
    await goToConfig({ item: pump })
  }
  pump.bleAddConfig = bleAddConfig
  expect(opened().map(([route]) => route)).toEqual(['BleDeviceTips', 'BleAdd'])
})

test('only a known product gets a new network, after its automatic Bluetooth connection was stopped', async () => {
  const stopAutoConnectBle = jest.fn()
  globals.CapacityModal = { stopAutoConnectBle, startAutoConnectBle() {} }
  const device = { mac: 'A1', productKey: makerN75.productKey }
  for (const productKey of ['nobody knows', device.productKey]) {
    getToConfigWifi({ device: { ...device, productKey }, needStopCapacityModal: true })
  }
  await new Promise((resolve) => setTimeout(resolve))
  globals.CapacityModal = undefined
  // The unknown product returns before the stop, so only the second call counts.
  expect(stopAutoConnectBle).toHaveBeenCalledTimes(1)
  expect(opened()).toEqual([['WifiSelect', expect.objectContaining({ device })]])
})
