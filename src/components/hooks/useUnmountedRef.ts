import { useEffect, useRef } from 'react'

/** Tells late answers whether their page is gone. */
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
