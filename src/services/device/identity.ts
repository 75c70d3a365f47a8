import type { DeviceIdentity, DeviceRecord } from './types'

/** The key of every map that holds something per device. The first call stores it in the record. */
export function getDeviceId(device: DeviceIdentity): string {
  if (!device.deviceId) device.deviceId = (device.mac ?? '').toUpperCase() + device.productKey
  return device.deviceId
}

/**
 * MACs are compared without regard to letter case, which differs between sources; product keys are compared exactly.
 */
export const isSameDevice = (a: DeviceIdentity, b: DeviceIdentity) =>
  (a.mac ?? '').toUpperCase() === (b.mac ?? '').toUpperCase() && a.productKey === b.productKey

type Sourced = Pick<DeviceRecord, 'deviceSourceType'>

export const isOwnDevice = (device: Sourced) => device.deviceSourceType === 1

/** Whether another account shares it with the user. */
export const isSharedToUser = (device?: Sourced) => device?.deviceSourceType === 2
