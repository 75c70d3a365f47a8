import { getDeviceCapacities } from '@/services/device/deviceView'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import type { RootStores } from '@/stores/registry'

/**
 * The device with its present connection as the SDK reports it. If the SDK doesn't know the device, the gateway's
 * report stays.
 */
export function withReach<D extends DeviceRecord>({ deviceList }: RootStores, device: D): D {
  const record = deviceList.sdkDeviceList.find((entry) => isSameDevice(entry, device))
  const view = getDeviceCapacities({ wifiDevice: record, bleDevice: record, bleConnectStateMap: new Map() })
  return view ? { ...device, netStatus: view.netStatus, isOnline: view.isOnline } : device
}
