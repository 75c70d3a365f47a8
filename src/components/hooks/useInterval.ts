import { useEffect, useRef, useState } from 'react'

const IDLE = -1

/** Counts seconds down to 0, then rests at -1. Goes by the clock, since phones stop timers in the background. */
export function useInterval() {
  const [seconds, setSeconds] = useState(IDLE)
  const now = useRef({ seconds, end: 0 }).current
  const isCounting = seconds !== IDLE
  const show = (left: number) => {
    now.seconds = left
    setSeconds(left)
  }
  const count = (from: number) => {
    now.end = Date.now() + 1000 * from
    show(from)
  }
  useEffect(() => {
    if (!isCounting) return
    const timer = setInterval(() => {
      const left = Math.max(IDLE, Math.round((now.end - Date.now()) / 1000))
      // More seconds left than before: the phone's clock was put back.
      if (left > now.seconds) count(now.seconds - 1)
      else show(left)
    }, 1000)
    return () => clearInterval(timer)
  }, [isCounting])
  return [seconds, count] as const
}
