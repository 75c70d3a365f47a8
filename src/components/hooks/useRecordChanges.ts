import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { appEvents, type RecordChange, type RecordKind } from '@/config/events'
import { useLatest } from './useLatest'
import { useReturn } from './useReturn'

/**
 * For whatever a page shows of records. `load` runs when somebody comes back to the page, and when a record was saved
 * on this phone while the page is seen; `hear` is told of each change at once, also out of sight.
 */
export function useRecordChanges(
  kind: RecordKind,
  load: () => unknown,
  hear: (change: RecordChange) => unknown,
) {
  const { isFocused } = useNavigation()
  const latest = useLatest({ load, hear })
  useReturn(load)
  useEffect(
    () =>
      appEvents.on('recorded', (change) => {
        if (change.kind !== kind) return
        latest.current.hear(change)
        if (isFocused()) void latest.current.load()
      }),
    [kind],
  )
}
