import { useEffect, useRef, useState } from 'react'

const IDLE = -1

/** Counts whole seconds down to 0 and then rests at -1; a phone stops the timers of an app that isn't in front. */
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
