import { useRef } from 'react'

/** For callbacks that are made once and read what has changed since. */
export function useLatest<T>(value: T) {
  const latest = useRef(value)
  latest.current = value
  return latest
}
