import { useEffect } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { appLife } from '@/platform/appLife'

/** Runs each time the app comes back into sight while the page stands. */
export function useForeground(action: () => unknown) {
  const latest = useLatest(action)
  useEffect(() => {
    let former = appLife.state()
    return appLife.onStateChange((state) => {
      if (state === 'active' && former !== 'active') latest.current()
      former = state
    })
  }, [])
}
