import { useStores } from '@/stores/context'
import { useKnown } from './useKnown'

/** The home that a page is about. The page closes once the user doesn't live there any more; it has to be an observer. */
export function useHome(homeId: number) {
  const { homes } = useStores()
  return useKnown(homes.data.find(({ id }) => id === homeId))
}
