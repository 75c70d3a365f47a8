import { useNavigation } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { appEvents, type RecordChange, type RecordKind } from '@/config/events'
import { useLatest } from './useLatest'
import { useRefocus } from './useRefocus'

/**
 * Keeps what a page shows of records up to date. `load` runs when the page comes back into focus, and when a record is
 * saved on this phone while it is in focus; `onChange` gets each change at once, also in the background.
 */
export function useRecordChanges(
  kind: RecordKind,
  load: () => unknown,
  onChange: (change: RecordChange) => unknown,
) {
  const { isFocused } = useNavigation()
  const latest = useLatest({ load, onChange })
  const isDue = useRef(false)
  /** Loads once for both events that a form emits when it was left before the server's answer (`useLeave`). */
  const loadOnce = () => {
    if (isDue.current) return
    isDue.current = true
    queueMicrotask(() => {
      isDue.current = false
      void latest.current.load()
    })
  }
  useRefocus(loadOnce)
  useEffect(
    () =>
      appEvents.on('recorded', (change) => {
        if (change.kind !== kind) return
        latest.current.onChange(change)
        if (isFocused()) loadOnce()
      }),
    [kind],
  )
}
