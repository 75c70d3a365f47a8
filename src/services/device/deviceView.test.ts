/*
 * Checks that the records of a device merge into one view whose connection is chosen by the kind
 * of product. In the table both records are the same object with a Bluetooth and a cloud status,
 * so only the product decides which of the two counts.
 */
import { settings } from '@/config/settings'
import { CapacityState, ConnectState } from './capacity'
import { getDeviceCapacities } from './deviceView'

/**
 * The lower-case `mac` lets the expected `AA` prove that identifiers are built in capitals.
 */
const record = (product: keyof typeof settings.products, ble: number, cloud: number) => ({
  mac: 'aa',
  productKey: settings.products[product].productKey,
  bleCapability: { netStatus: ble, isLogin: false },
  mqttCapability: { netStatus: cloud, isLogin: false },
})

test.each([
  [
    'a pump has no cloud connection',
    record('pumpR86', 1, 0),
    { netStatus: 1, isSupportBlue: true, isBlueLocal: false },
  ],
  [
    'a formula maker is controlled through the cloud',
    record('makerN75', 1, 2),
    { netStatus: 2, isSupportBlue: false },
  ],
])('%s', (_name, device, view) => {
  const shown = getDeviceCapacities({ wifiDevice: device, bleDevice: device, bleConnectStateMap: new Map() })!
  expect(shown).toMatchObject({ ...view, isOnline: true, deviceId: `AA${device.productKey}` })
  expect([shown.bleCapacity, shown.wifiCapacity].filter(Boolean)).toHaveLength(1)
})

test('a pump that is being connected shows it', () => {
  const device = record('pumpR86', 1, 0)
  // The key has the form of the view's `deviceId`; status 1 alone carries no connection attempt.
  const bleConnectStateMap = new Map([[`AA${device.productKey}`, ConnectState.connecting]])
  const shown = getDeviceCapacities({ bleDevice: device, bleConnectStateMap })
  expect(shown?.bleCapacity?.state).toBe(CapacityState.connecting)
})
