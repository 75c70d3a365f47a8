import { useEffect } from 'react'
import { appLife } from '@/platform/appLife'
import { useLatest } from './useLatest'

/** Runs each time the app comes back into sight while the page stands. */
export function useForeground(action: () => unknown) {
  const latest = useLatest(action)
  useEffect(() => appLife.onStateChange((state) => state === 'active' && void latest.current()), [])
}
