import { getProductName } from '@/services/products/productService'
import { getDeviceId } from '../device/identity'
import type { DeviceRecord } from '../device/types'
import { type ConfigQueueItem, ConfigState } from './types'

/** The list after a scan: whatever was picked stays in it. Without a change it is the very same list. */
export function withFound(list: ConfigQueueItem[], found: readonly DeviceRecord[], language: string) {
  const seen = new Map(found.map((device) => [getDeviceId(device), device]))
  const kept = list.filter((item) => item.configState !== ConfigState.Idle || seen.has(getDeviceId(item)))
  for (const item of kept) seen.delete(getDeviceId(item))
  if (!seen.size && kept.length === list.length) return list
  const added = [...seen.values()].map((device) => ({
    ...device,
    name: getProductName(device.productKey, language) ?? '',
    configState: ConfigState.Idle,
    configPercent: 0,
    remark: undefined,
  }))
  return [...kept, ...added]
}
