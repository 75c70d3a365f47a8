import { computed, reaction, untracked } from 'mobx'
import { useEffect, useState } from 'react'
import { useStore } from '@/stores/context'
import type { RootStores } from '@/stores/registry'

interface Watch<T> {
  read: (stores: RootStores) => T
  isSame: (a: T, b: T) => boolean
  /** Milliseconds at least between two updates. */
  delay: number
}

/**
 * A value computed from the stores; the component rerenders only when it differs. Another home shows without
 * delay, so that nobody taps a device of the last one.
 */
export function useHomeValue<T>({ read, isSame, delay }: Watch<T>): T {
  const stores = useStore()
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
