/*
 * Checks how `updatePumpIslandSession` completes a patch with ids and a connection type before
 * passing it to the store, and that null clears the session.
 */
import type { Panel } from './index'
import { surface } from './surface'

const device = { mac: 'aa', productKey: 'PK', id: 'sdk-a' }
const pumpSurface = { updatePumpIslandSession: jest.fn(), clearPumpIslandSession: jest.fn() }
/**
 * The id is the upper-case `mac` followed by `productKey`: 'aa' and 'PK' give 'AAPK'.
 */
const OWN = { deviceId: 'AAPK', sdkDeviceId: 'sdk-a' }

// The pairs are the Bluetooth and Wi-Fi states. With [4, 4] Bluetooth wins over the patch's MQTT;
// with [1, 1] the patch decides. The pump 'bb' must not inherit 'sdk-a'.
test.each<[object, [ble?: number, wifi?: number], object]>([
  [{ mac: 'aa', productKey: 'PK', connectType: 'MQTT' }, [4, 4], { ...OWN, connectType: 'BLE' }],
  [{ connectType: 'BLE' }, [1, 4], { ...OWN, connectType: 'MQTT' }],
  [{ connectType: 'BLE' }, [1, 1], { ...OWN, connectType: 'BLE' }],
  [{ powerStatus: true }, [], { ...OWN, connectType: 'MQTT' }],
  [{ mac: 'bb', productKey: 'PK' }, [], { deviceId: 'BBPK', sdkDeviceId: 'BBPK', connectType: 'MQTT' }],
])('%j is completed with the device’s ids and connection', (patch, [ble, wifi], expected) => {
  const deviceList = {
    bleCapacityMap: new Map([['AAPK', ble]]),
    wifiCapacityMap: new Map([['AAPK', wifi]]),
  }
  const panel = { service: { _device: { ...device } }, stores: { deviceList, pumpSurface } }
  const operations = surface(panel as unknown as Panel)
  operations.updatePumpIslandSession(patch)
  expect(pumpSurface.updatePumpIslandSession.mock.lastCall[0]).toEqual({ ...patch, ...expected })

  operations.updatePumpIslandSession(null)
  expect(pumpSurface.clearPumpIslandSession).toHaveBeenCalled()
})
