import type { DeviceIdentity } from './types'

/** The key of every map that holds something per device. The record carries it from the first call on. */
export function getDeviceId(device: DeviceIdentity): string {
  if (!device.deviceId) device.deviceId = (device.mac ?? '').toUpperCase() + device.productKey
  return device.deviceId
}

/** Sources write a MAC in their own letter case; a product key is compared as it is. */
export const isSameDevice = (a: DeviceIdentity, b: DeviceIdentity) =>
  (a.mac ?? '').toUpperCase() === (b.mac ?? '').toUpperCase() && a.productKey === b.productKey
