import { useRefocus } from '@/components/hooks/useRefocus'
import { useStores } from '@/stores/context'
import type { RootStores } from '@/stores/registry'
import { useLoad } from './useLoad'

/** Loads homes and appliances unless the stores have them. True if they are there. */
export async function findAppliances({ homes, deviceList }: Pick<RootStores, 'homes' | 'deviceList'>) {
  if (homes.data.length && deviceList.data.length) return true
  const [answer, hasDevices] = await Promise.all([homes.initUserHomeInfo(), deviceList.getDeviceList(true)])
  return answer.success && hasDevices
}

/** Loads the user's appliances, unless the stores have them, and shares: when the page opens and at each return. */
export function useAppliances() {
  const stores = useStores()
  const lists = useLoad(async () => {
    const answers = await Promise.all([findAppliances(stores), stores.deviceShare.init()])
    return { success: answers.every(Boolean), data: true }
  })
  useRefocus(lists.load)
  return lists
}
