import { useEffect, useRef } from 'react'
import { appLife } from '@/platform/appLife'

/** Runs each time the app comes back into sight while the page stands. */
export function useForeground(action: () => unknown) {
  const latest = useRef(action)
  latest.current = action
  useEffect(() => {
    let former = appLife.state()
    return appLife.onStateChange((state) => {
      if (state === 'active' && former !== 'active') latest.current()
      former = state
    })
  }, [])
}
