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

test.each<[IProduct['networkConfigType'], string | undefined]>([
  [['AUTO'], 'WAVE_CAST'],
  [undefined, 'SOFT_AP'],
  [[], 'SOFT_AP'],
  [['BT_WIFI', 'AUTO'], 'BT_WIFI'],
  [['LAN'], 'LAN'],
  [['NFC', 'SOFT_AP'], 'SOFT_AP'],
  [['NFC', 'AUTO'], 'WAVE_CAST'],
  [['NFC'], undefined],
])('a product that knows %j begins with %s', async (networkConfigType, type) => {
  const routerParams = { from: 'elsewhere', productKey: 'other' }
  await goToConfig({ item: { ...product, networkConfigType }, routerParams })
  const params = { productKey: 'other', from: 'productType', configModel: expect.objectContaining({ type }) }
  expect(opened()).toEqual(type ? [['WifiSelect', expect.objectContaining(params)]] : [])
  expect(Toast.info).toHaveBeenCalledTimes(type ? 0 : 1)
})

test('whoever doesn’t own the home begins nothing that would be refused in the end', async () => {
  jest.spyOn(ports, 'ownsHome').mockResolvedValue(false)
  await goToConfig({ item: product })
  expect(opened()).toEqual([])
})

test('a pump is led to its guide, or straight to the search when it has none', async () => {
  const pump = getItemForPk(pumpR86.productKey)!
  const { bleAddConfig } = pump
  for (const content of [[{ title: 'Hold the button' }], []]) {
    pump.bleAddConfig = { content }
    await goToConfig({ item: pump })
  }
  pump.bleAddConfig = bleAddConfig
  expect(opened().map(([route]) => route)).toEqual(['BleDeviceTips', 'BleAdd'])
})

test('an appliance is set up anew only when its product is known, and its panel lets go of it first', async () => {
  const stopAutoConnectBle = jest.fn()
  globals.CapacityModal = { stopAutoConnectBle, startAutoConnectBle() {} }
  const device = { mac: 'A1', productKey: makerN75.productKey }
  for (const productKey of ['nobody knows', device.productKey]) {
    getToConfigWifi({ device: { ...device, productKey }, needStopCapacityModal: true })
  }
  await new Promise((resolve) => setTimeout(resolve))
  globals.CapacityModal = undefined
  expect(stopAutoConnectBle).toHaveBeenCalledTimes(1)
  expect(opened()).toEqual([['WifiSelect', expect.objectContaining({ device })]])
})
