import { trim } from '@/config/utils/text'
import { getDeviceId } from '@/services/device/identity'
import { getDeviceDefaultName } from '@/services/device/names'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { getItemForPk, getProductName } from '@/services/products/productService'

/** A key that all records of a device share, even if their sources write the MAC in different letter case. */
export const deviceKey = ({ mac, productKey }: DeviceIdentity) => getDeviceId({ mac, productKey })

/** Keys of the user's devices; the SDK's list also has other people's devices nearby. */
export const keysOfBound = (sdk: DeviceRecord[], cloud: DeviceRecord[]) =>
  [...sdk.filter(({ isBind }) => isBind), ...cloud].map(deviceKey)

export const deviceDefaultName = (device: DeviceIdentity, language: { key: string }) =>
  getProductName(device.productKey, language.key) + (device.mac ? `-${device.mac.slice(-4)}` : '')

/** Whether both lists have the same elements, compared by identity, in the same order. */
export const checkListIsEqual = (a: unknown[], b: unknown[]) =>
  a.length === b.length && a.every((element, i) => element === b[i])

export const withName = (entry: DeviceRecord): DeviceRecord => ({
  ...entry,
  name: trim(entry.name) || getDeviceDefaultName({ device: entry }),
})

/** The SDK's record of a device with the name, room and remark from the cloud's. */
function withCloudFields(record: DeviceRecord, entry: DeviceRecord): DeviceRecord {
  const { sno, roomId, manufacturer, deviceSourceType, name, remark } = entry
  const gid = getItemForPk(record.productKey)?.gid
  return {
    ...record,
    sno,
    roomId,
    manufacturer,
    deviceSourceType,
    name,
    alias: name,
    remark,
    ...(gid && { gid }),
  }
}

/**
 * Merges the SDK's list, which has the connections of all devices nearby, with the cloud's list of the user's devices.
 * `own` are the cloud's entries that are bound in the SDK.
 */
export function mergeDevices(sdk: DeviceRecord[], cloud: DeviceRecord[]) {
  const entries = cloud.map(withName)
  const byKey = new Map<string, DeviceRecord>()
  for (const entry of entries) if (!byKey.has(deviceKey(entry))) byKey.set(deviceKey(entry), entry)
  const bound = new Set(sdk.filter(({ isBind }) => isBind).map(deviceKey))
  return {
    sdk: sdk.map((record) => {
      const entry = byKey.get(deviceKey(record))
      return entry ? withCloudFields(record, entry) : record
    }),
    cloud: entries,
    own: entries.filter((entry) => bound.has(deviceKey(entry))),
  }
}
