import { useEffect, useRef } from 'react'

/** A ref that is true once the component has unmounted, for answers that come late. */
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
