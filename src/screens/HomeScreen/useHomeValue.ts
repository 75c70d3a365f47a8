import { computed, reaction, untracked } from 'mobx'
import { useEffect, useState } from 'react'
import { useStores } from '@/stores/context'
import type { RootStores } from '@/stores/registry'

interface Watch<T> {
  read: (stores: RootStores) => T
  isSame: (a: T, b: T) => boolean
  /** Changes that are followed no more often than this, in milliseconds. */
  delay: number
}

/**
 * Something that is worked out from the stores and drawn again only when it differs. Another home shows at once:
 * what is touched must be what is seen.
 */
export function useHomeValue<T>({ read, isSame, delay }: Watch<T>): T {
  const stores = useStores()
  const [value, setValue] = useState(() => untracked(() => read(stores)))
  useEffect(() => {
    const now = computed(() => read(stores), { equals: isSame })
    const take = (next: T) => setValue((former) => (isSame(former, next) ? former : next))
    const stops = [
      reaction(() => now.get(), take, { delay, fireImmediately: true }),
      reaction(
        () => [stores.homes.current, stores.homes.columnDirectionData],
        () => take(now.get()),
      ),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }, [])
  return value
}
