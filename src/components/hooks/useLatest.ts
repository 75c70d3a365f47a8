import { useRef } from 'react'

/** A ref with the value of the latest rendering, for callbacks that are created only once. */
export function useLatest<T>(value: T) {
  const latest = useRef(value)
  latest.current = value
  return latest
}
