import { settings } from '@/config/settings'
import { Toast } from '@/services/toast'
import { stores } from '@/stores/registry'
import { PanelPage } from './PanelPage'
import { screenProps } from './screenProps'

const { productKey } = settings.products.pumpR86
const mac = 'A4C138000086'
const deviceId = mac + productKey
const device = { mac, productKey, deviceId, sno: 'SN1', isBind: true, name: 'Pump' }

const redraw = jest.fn()
const close = jest.fn()
const open = (params: object) => new PanelPage(params, { stores, redraw, close })

beforeEach(() => {
  jest.clearAllMocks()
  jest.spyOn(Toast, 'info').mockImplementation()
  stores.resetAccount()
  stores.deviceList.sdkDeviceList = [device]
})

test('a panel gets copies of what the stores hold, and may change them', () => {
  const page = open({ deviceId })
  const props = screenProps(stores, page, {})
  expect(props).toMatchObject({ device: { name: 'Pump', bleCapacity: { name: 'BLE' } }, canCtrl: true })
  props.device!.name = 'changed'
  expect(stores.deviceList.sdkDeviceList[0].name).toBe('Pump')
  stores.deviceShare.receiveList = [{ sno: 'SN1', mac, productKey, roleType: 1 } as never]
  expect(screenProps(stores, page, {}).canCtrl).toBe(false)
})

test.each<[string, object, string, unknown]>([
  ['an operation', { deviceId }, 'checkIsBLE', true],
  ['a name that is none', { deviceId }, 'stopRecord', { success: false }],
  ['a member that is none', { deviceId }, 'constructor', { success: false }],
  ['a demo device is sent nothing', { isVirtual: true, productKey, mac }, 'sendCmd', {}],
  ['and may not be deleted', { isVirtual: true, productKey, mac }, 'deleteDevice', { success: false }],
])('panels call by name: %s', (_case, params, name, answer) => {
  const page = open(params)
  expect(page.callService(name, productKey)).toEqual(answer)
  expect(Toast.info).toHaveBeenCalledTimes((answer as any).success === false ? 1 : 0)
})

test('without its device a page closes itself, once, and tells who opened it', () => {
  const callback = jest.fn()
  const page = open({ deviceId: 'unknown', routerParams: { callback } })
  const end = page.open()
  page.closeAsMissing()
  expect(close).toHaveBeenCalledTimes(1)
  end()
  expect(callback).toHaveBeenCalledTimes(1)
})

test('of two open panels each clears only what is its own, and takes its place again', () => {
  const { templates, deviceList } = stores
  const lower = open({ deviceId })
  const endLower = lower.open()
  const { current } = templates
  const upper = open({ isVirtual: true, productKey: settings.products.warmerW60.productKey, mac })
  const endUpper = upper.open()
  expect(templates.current).not.toBe(current)
  lower.takeFocus()
  endUpper()
  expect(templates.current).toBe(current)
  expect(deviceList.activeDevice).toMatchObject({ productKey })
  endLower()
  expect(deviceList.activeDevice).toBeUndefined()
})
