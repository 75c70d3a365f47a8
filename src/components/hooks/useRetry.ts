import { useEffect, useRef } from 'react'
import { network } from '@/platform/network'

const FIRST_PAUSE = 3000
const LONGEST_PAUSE = 60_000

/** Repeats a failed `load` by itself, after ever longer pauses and as soon as the network is back. */
export function useRetry(hasFailed: boolean, load: () => unknown) {
  const pause = useRef(FIRST_PAUSE)
  useEffect(() => {
    if (!hasFailed) return
    let wasLost = false
    const stopWatching = network.onChange(({ connected }) => {
      if (wasLost && connected) load()
      wasLost = !connected
    })
    const timer = setTimeout(() => {
      pause.current = Math.min(2 * pause.current, LONGEST_PAUSE)
      if (!wasLost) load()
    }, pause.current)
    return () => {
      stopWatching()
      clearTimeout(timer)
    }
  }, [hasFailed])
}
