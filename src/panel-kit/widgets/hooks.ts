import { useCallback, useEffect, useRef, useState } from 'react'

export function useMount(fn: () => void) {
  useEffect(() => void fn(), [])
}

export function useLatest<T>(value: T) {
  const latest = useRef(value)
  latest.current = value
  return latest
}

/** For callbacks that are made once and read what has changed since. */
export const useAutoUpdateRef = useLatest

export function useUnMount(fn: () => void) {
  const latest = useLatest(fn)
  useEffect(() => () => void latest.current(), [])
}

export function useUnmountedRef() {
  const unmounted = useRef(false)
  useEffect(() => {
    unmounted.current = false
    return () => {
      unmounted.current = true
    }
  }, [])
  return unmounted
}

/** A state whose setter does nothing once the widget is gone. */
export function useSafeState<T>(initial: T | (() => T)) {
  const unmounted = useUnmountedRef()
  const [state, setState] = useState(initial)
  const setSafely = useCallback((next: T | ((former: T) => T)) => {
    if (!unmounted.current) setState(next)
  }, [])
  return [state, setSafely] as const
}

/** One function for the widget's whole life that does what the latest `fn` does. */
export function useMemoizedFn<A extends unknown[], R>(fn: (...args: A) => R) {
  const latest = useLatest(fn)
  return useCallback((...args: A) => latest.current(...args), [])
}
