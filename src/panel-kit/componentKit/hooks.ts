import { useCallback, useEffect, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { useMount } from '@/components/hooks/useMount'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'

export { useLatest, useMount, useUnmountedRef }

export const useAutoUpdateRef = useLatest

export function useUnMount(fn: () => void) {
  const latest = useLatest(fn)
  useEffect(() => () => void latest.current(), [])
}

/** Like `useState`, but the setter does nothing after the component was unmounted. */
export function useSafeState<T>(initial: T | (() => T)) {
  const unmounted = useUnmountedRef()
  const [state, setState] = useState(initial)
  const setSafely = useCallback((next: T | ((former: T) => T)) => {
    if (!unmounted.current) setState(next)
  }, [])
  return [state, setSafely] as const
}

/** A function that stays the same in all renders and calls the latest `fn`. */
export function useMemoizedFn<A extends unknown[], R>(fn: (...args: A) => R) {
  const latest = useLatest(fn)
  return useCallback((...args: A) => latest.current(...args), [])
}
