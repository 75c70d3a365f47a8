import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { type AppEvents, appEvents } from '@/config/events'
import { onAccountLeaves } from '@/services/account/leaving'
import { type AskPage, PagedList } from '@/stores/PagedList'

type Id = string | number

/**
 * `whose` rows: another one empties the list at once, none asks nothing. Another `which` (period, filter) keeps the
 * rows until its answer. Out of sight nothing is asked; the rows come anew as soon as it is `isShown`.
 */
export function usePages<T>(ask: AskPage<T>, whose: Id | undefined, which: Id = '', isShown = true) {
  const [list] = useState(() => new PagedList<T>(ask))
  list.ask = ask
  // Before anything is drawn: nobody sees the rows of somebody else.
  useLayoutEffect(() => list.clear, [whose])
  const asked = useRef<Id>(undefined)
  useEffect(() => {
    if (whose === undefined || !isShown) return
    void list.load(which !== asked.current)
    asked.current = which
  }, [whose, which, isShown])
  return list
}

/** A corrected record has its new values at once: who opens it again before the list has come must not save the old ones. */
export function useCorrections<T>(list: PagedList<T>, of: AppEvents['corrected']['what']) {
  useEffect(
    () =>
      appEvents.on('corrected', ({ what, id, fields }) => {
        if (what === of) void list.change(id, fields)
      }),
    [list, of],
  )
}

/** Rows that outlast their page: the next visit begins with what the last one showed. They leave with the account. */
export function keptPages<T>(...of: ConstructorParameters<typeof PagedList<T>>) {
  const list = new PagedList<T>(...of)
  onAccountLeaves(list.clear)
  return list
}
