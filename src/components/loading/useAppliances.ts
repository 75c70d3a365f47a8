import { useStore } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { useLoad } from './useLoad'

/** Loads homes and appliances unless the stores have them. True if they are there. */
export async function findAppliances({ homes, deviceList }: Pick<RootStores, 'homes' | 'deviceList'>) {
  if (homes.data.length && deviceList.data.length) return true
  const [answer, hasDevices] = await Promise.all([homes.initUserHomeInfo(), deviceList.getDeviceList(true)])
  return answer.success && hasDevices
}

/** For pages that show the user's appliances: `findAppliances` with its progress. */
export function useAppliances() {
  const stores = useStore()
  return useLoad(async () => ({ success: await findAppliances(stores), data: true }))
}
