import { useEffect, useRef } from 'react'
import { useLeave } from './useLeave'

/** The list entry that a page is about. When it is deleted the page closes, showing its last state until then. */
export function useListEntry<T>(found: T | undefined) {
  const leave = useLeave()
  const last = useRef(found)
  if (found) last.current = found
  const isGone = !found && !!last.current
  useEffect(() => {
    if (isGone) leave()
  }, [isGone])
  return last.current
}
