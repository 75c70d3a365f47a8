import { useEffect } from 'react'
import { appEvents, type RecordKind } from '@/config/events'
import { useLatest } from './useLatest'
import { useRefocus } from './useRefocus'

/**
 * Keeps what a page shows of records up to date: `load` runs at each return to the page, and `drop` as soon as a form
 * has saved such a record.
 */
export function useRecordChanges(kind: RecordKind, load: () => unknown, drop: () => void) {
  useRefocus(load)
  const latestDrop = useLatest(drop)
  useEffect(() => appEvents.on('recorded', (saved) => saved === kind && latestDrop.current()), [kind])
}
