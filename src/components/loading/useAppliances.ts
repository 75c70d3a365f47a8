import { useReturn } from '@/components/hooks/useReturn'
import { useStores } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { useLoad } from './useLoad'

/** Asks for homes and appliances unless they are known; whether they are. */
export async function findAppliances({ homes, deviceList }: Pick<RootStores, 'homes' | 'deviceList'>) {
  if (homes.data.length && deviceList.data.length) return true
  const [answer, hasDevices] = await Promise.all([homes.initUserHomeInfo(), deviceList.getDeviceList(true)])
  return answer.success && hasDevices
}

/** Whether the stores have the user's appliances and all shares; what is missing is asked for at each return. */
export function useAppliances() {
  const stores = useStores()
  const lists = useLoad(async () => {
    const answers = await Promise.all([findAppliances(stores), stores.deviceShare.init()])
    return { success: answers.every(Boolean), data: true }
  })
  useReturn(lists.load)
  return lists
}
