import { useRef } from 'react'

/** The last value that wasn't undefined: a dialog still shows it while it fades out. */
export function useLastDefined<T>(value: T | undefined) {
  const last = useRef(value)
  last.current = value ?? last.current
  return last.current
}
