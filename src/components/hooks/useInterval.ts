import { useEffect, useState } from 'react'

const IDLE = -1

/** Counts whole seconds down to 0 and then rests at -1; a phone stops the timers of an app that isn't in front. */
export function useInterval() {
  const [seconds, setSeconds] = useState(IDLE)
  const [end, setEnd] = useState(0)
  const isCounting = seconds !== IDLE
  useEffect(() => {
    if (!isCounting) return
    const timer = setInterval(() => {
      setSeconds(Math.max(IDLE, Math.round((end - Date.now()) / 1000)))
    }, 1000)
    return () => clearInterval(timer)
  }, [isCounting, end])
  const count = (from: number) => {
    setEnd(Date.now() + 1000 * from)
    setSeconds(from)
  }
  return [seconds, count] as const
}
