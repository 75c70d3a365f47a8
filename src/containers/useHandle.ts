import { useLayoutEffect } from 'react'
import { type AppGlobals, globals } from '@/config/globals'

/** Publishes a handle in `globals` for as long as the component is mounted. */
export function useHandle<K extends keyof AppGlobals>(name: K, make: () => AppGlobals[K]) {
  useLayoutEffect(() => {
    const handle = make()
    globals[name] = handle
    return () => {
      if (globals[name] === handle) delete globals[name]
    }
  }, [])
}
