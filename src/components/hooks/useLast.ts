import { useRef } from 'react'

/** The latest value that there was: a dialog goes on showing it while it fades away. */
export function useLast<T>(value: T | undefined) {
  const last = useRef(value)
  last.current = value ?? last.current
  return last.current
}
