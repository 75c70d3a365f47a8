import { useEffect } from 'react'
import { appLife } from '@/platform/appLife'
import { useLatest } from './useLatest'

/** Runs `action` each time the app returns to the foreground while the component is mounted. */
export function useForeground(action: () => unknown) {
  const latest = useLatest(action)
  useEffect(() => appLife.onStateChange((state) => state === 'active' && void latest.current()), [])
}
