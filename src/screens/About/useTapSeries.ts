import { useEffect, useRef } from 'react'

const MAX_PAUSE = 1000

/** Press handler for a hidden function: `act` runs at the tap that follows `taps` quick ones. */
export function useTapSeries(taps: number, act: () => void) {
  const count = useRef(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  return () => {
    clearTimeout(timer.current)
    if (count.current === taps) {
      count.current = 0
      act()
      return
    }
    count.current += 1
    timer.current = setTimeout(() => {
      count.current = 0
    }, MAX_PAUSE)
  }
}
