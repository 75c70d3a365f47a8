import { useReturn } from '@/components/hooks/useReturn'
import { useLoad } from '@/components/loading/useLoad'
import { useStores } from '@/stores/context'
import { findAppliances } from './ownHomes'

/** Whether the stores have the user's appliances and all shares; what is missing is asked for at each return. */
export function useShareLists() {
  const stores = useStores()
  const lists = useLoad(async () => {
    const answers = await Promise.all([findAppliances(stores), stores.deviceShare.init()])
    return { success: answers.every(Boolean), data: true }
  })
  useReturn(lists.load)
  return lists
}
