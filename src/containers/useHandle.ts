import { useLayoutEffect } from 'react'
import { type AppGlobals, globals } from '@/config/globals'

/** Puts a handle where the whole app finds it, as long as the component stands. */
export function useHandle<K extends keyof AppGlobals>(name: K, make: () => AppGlobals[K]) {
  useLayoutEffect(() => {
    const handle = make()
    globals[name] = handle
    return () => {
      if (globals[name] === handle) delete globals[name]
    }
  }, [])
}
