import { useEffect, useState } from 'react'

const IDLE = -1

/** Counts whole seconds down to 0 and then rests at -1. */
export function useInterval() {
  const [seconds, setSeconds] = useState(IDLE)
  useEffect(() => {
    if (seconds === IDLE) return
    const timer = setTimeout(() => setSeconds(seconds === 0 ? IDLE : seconds - 1), 1000)
    return () => clearTimeout(timer)
  }, [seconds])
  return [seconds, setSeconds] as const
}
