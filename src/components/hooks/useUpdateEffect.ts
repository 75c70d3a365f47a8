import { type DependencyList, useEffect, useRef } from 'react'

/** An effect that leaves out the first drawing. */
export function useUpdateEffect(effect: () => unknown, dependencies?: DependencyList) {
  const drawn = useRef(false)
  useEffect(() => {
    const end = drawn.current && effect()
    drawn.current = true
    // An async effect has only a promise to give.
    if (typeof end === 'function') return () => void end()
  }, dependencies)
}
