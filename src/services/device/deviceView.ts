import type { IProduct } from '@/config/products/types'
import { isBLE, isSupportBLEControl } from '@/services/products/abilities'
import { getItemForPk, getProductNameFromConfig } from '@/services/products/productService'
import { ports } from '../ports'
import {
  bleNetStatusToCapacityState,
  type ConnectMarks,
  DeviceCapacity,
  DeviceCapacityName,
  type DeviceView,
  getCapacityLevelByM2mProtocSort,
  getCapacityNetstatus,
  updateDeviceBybleConnectStateMap,
  wifiNetStatusToCapacityState,
} from './capacity'
import { getDeviceId } from './identity'
import type { DeviceRecord } from './types'

/**
 * Bluetooth and Wi-Fi each have their own translation from `netStatus` to `state`, so `name` has
 * to match the source of the number; `level` follows from the product's `m2mProtocSort`.
 */
const capacityOf = (
  name: DeviceCapacityName,
  netStatus: number,
  { m2mProtocSort }: Pick<IProduct, 'm2mProtocSort'>,
) =>
  new DeviceCapacity({
    name,
    netStatus,
    state:
      name === DeviceCapacityName.ble
        ? bleNetStatusToCapacityState(netStatus)
        : wifiNetStatusToCapacityState(netStatus),
    level: getCapacityLevelByM2mProtocSort({ capacity: { name }, m2mProtocSort }),
  })

/**
 * The whole device, not only its capacities (its connections by Wi-Fi and Bluetooth): merges its records from the cloud
 * and from Bluetooth into the one that cards and panels show.
 */
export function getDeviceCapacities({
  wifiDevice,
  bleDevice,
  bleConnectStateMap,
}: {
  wifiDevice?: DeviceRecord
  bleDevice?: DeviceRecord
  bleConnectStateMap: ConnectMarks
}): DeviceView | undefined {
  // The cloud record wins as a whole: its name and other fields fill the view, while the Bluetooth
  // record adds just its status and the fact that it exists. It stands in where the cloud has no
  // record.
  const record = wifiDevice ?? bleDevice
  const product = getItemForPk(record?.productKey)
  if (!record || !product) return undefined
  const device: DeviceView = {
    ...record,
    productName: getProductNameFromConfig(product, ports.languageKey()),
    deviceId: getDeviceId(record),
    isSupportBlue: false,
    isBlueLocal: false,
  }
  if (isSupportBLEControl(product)) {
    // Without a Bluetooth record the status is 0, yet the capacity is still built, and
    // `isSupportBlue` stays false.
    const netStatus = bleDevice?.bleCapability?.netStatus ?? 0
    device.bleCapacity = capacityOf(DeviceCapacityName.ble, netStatus, product)
    device.isSupportBlue = bleDevice !== undefined
    device.isBlueLocal = netStatus === 2
  }
  if (!isBLE(product)) {
    const netStatus = wifiDevice?.mqttCapability?.netStatus ?? 0
    device.wifiCapacity = capacityOf(DeviceCapacityName.wifi, netStatus, product)
  }
  // The better connection counts: Bluetooth at 1 and the cloud at 2 give 2.
  device.netStatus = Math.max(
    0,
    getCapacityNetstatus(device.bleCapacity),
    getCapacityNetstatus(device.wifiCapacity),
  )
  device.isOnline = device.netStatus !== 0
  // Has to follow the building of the capacities: a mark such as "connecting" reaches
  // `bleCapacity` by changing `device` in place.
  updateDeviceBybleConnectStateMap({ device, bleConnectStateMap })
  return device
}
