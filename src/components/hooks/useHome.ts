import { useStore } from '@/stores/context'
import { useListEntry } from './useListEntry'

/**
 * The home that a page is about. The page closes when the user no longer belongs to it; it has to be a MobX observer.
 */
export function useHome(homeId: number) {
  const { homes } = useStore()
  return useListEntry(homes.data.find(({ id }) => id === homeId))
}
