import { useEffect, useRef } from 'react'
import { useLeave } from './useLeave'

/** What a page is about, as the list has it. Once it is there no more the page closes, and shows it until then. */
export function useKnown<T>(found: T | undefined) {
  const leave = useLeave()
  const last = useRef(found)
  if (found) last.current = found
  const isGone = !found && !!last.current
  useEffect(() => {
    if (isGone) leave()
  }, [isGone])
  return last.current
}
