import { getDeviceId } from '../device/identity'
import type { DeviceRecord } from '../device/types'
import { type ConfigQueueItem, ConfigState } from './types'

type NamedDevice = DeviceRecord & Pick<ConfigQueueItem, 'name'>

/**
 * The list after a scan. Selected appliances stay, even if the scan hasn't found them. Without a change the same array
 * is returned.
 */
export function mergeScan(list: ConfigQueueItem[], found: readonly NamedDevice[]) {
  const seen = new Map(found.map((device) => [getDeviceId(device), device]))
  const kept = list.filter((item) => item.configState !== ConfigState.Idle || seen.has(getDeviceId(item)))
  for (const item of kept) seen.delete(getDeviceId(item))
  if (kept.length === list.length && !seen.size) return list
  const added = [...seen.values()].map(
    (device): ConfigQueueItem => ({
      ...device,
      configState: ConfigState.Idle,
      configPercent: 0,
      remark: undefined,
    }),
  )
  return [...kept, ...added]
}
