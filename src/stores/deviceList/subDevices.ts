import type { DeviceRecord } from '@/services/device/types'
import { fetchSubDevices } from '@/services/rest/platform'
import { deviceKey } from './merge'

const PAGE = 100

/** The devices behind a gateway; an empty list if one of its pages can't be loaded. */
export async function loadSubDevices(did: string): Promise<DeviceRecord[]> {
  const found = new Map<string, DeviceRecord>()
  for (let skip = 0; ; skip += PAGE) {
    const { success, data } = await fetchSubDevices(did, skip, PAGE)
    if (!success || !data) return []
    for (const entry of data.objects) {
      const mac = (entry.mac ?? '').toUpperCase()
      const device: DeviceRecord = {
        ...entry,
        rootDeviceId: did,
        productKey: entry.product_key,
        mac,
        netStatus: entry.is_online ? 2 : 0,
      }
      const key = deviceKey(device)
      if (!found.has(key)) found.set(key, device)
    }
    // `total` may be too high.
    if (!data.objects.length || !((data.meta?.total ?? 0) > skip + PAGE)) return [...found.values()]
  }
}
