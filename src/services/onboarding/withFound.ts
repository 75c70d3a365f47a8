import { getProductName } from '@/services/products/productService'
import { getDeviceId, isSameDevice } from '../device/identity'
import type { DeviceRecord } from '../device/types'
import { type ConfigQueueItem, ConfigState } from './types'

/**
 * The list after a scan: whatever was picked stays in it. Without a change it is the very same list. One that is `owned`
 * and only needs a network anew goes by its own name.
 */
export function withFound(
  list: ConfigQueueItem[],
  found: readonly DeviceRecord[],
  owned: readonly DeviceRecord[],
  language: string,
) {
  const nameOf = (device: DeviceRecord) =>
    owned.find((entry) => isSameDevice(entry, device))?.name ??
    getProductName(device.productKey, language) ??
    ''
  const seen = new Map(found.map((device) => [getDeviceId(device), device]))
  const kept = list.flatMap((item) => {
    if (item.configState !== ConfigState.Idle) return item
    if (!seen.has(getDeviceId(item))) return []
    const name = nameOf(item)
    return name === item.name ? item : { ...item, name }
  })
  for (const item of kept) seen.delete(getDeviceId(item))
  const added = [...seen.values()].map((device) => ({
    ...device,
    name: nameOf(device),
    configState: ConfigState.Idle,
    configPercent: 0,
    remark: undefined,
  }))
  const next = [...kept, ...added]
  return next.length === list.length && next.every((item, i) => item === list[i]) ? list : next
}
