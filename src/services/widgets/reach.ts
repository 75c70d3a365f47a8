import type { RootStores } from '@/stores/registry'
import { getDeviceId } from '../device/identity'
import type { DeviceRecord } from '../device/types'

/** The cloud's record of a device doesn't always know whether it is in reach. */
export function isOnline(
  { wifiCapacityMap, bleCapacityMap }: RootStores['deviceList'],
  device: DeviceRecord,
): boolean {
  const id = getDeviceId(device)
  return device.isOnline ?? Boolean(wifiCapacityMap.get(id) || bleCapacityMap.get(id))
}
