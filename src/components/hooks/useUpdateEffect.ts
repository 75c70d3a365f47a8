import { type DependencyList, useEffect, useRef } from 'react'

/** An effect that skips the first rendering. */
export function useUpdateEffect(effect: () => unknown, dependencies?: DependencyList) {
  const hasRendered = useRef(false)
  useEffect(() => {
    const end = hasRendered.current && effect()
    hasRendered.current = true
    // An async effect returns a promise instead of a cleanup function.
    if (typeof end === 'function') return () => void end()
  }, dependencies)
}
