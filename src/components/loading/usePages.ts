import { useEffect, useLayoutEffect, useRef } from 'react'
import { useRecordChanges } from '@/components/hooks/useRecordChanges'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import type { RecordKind } from '@/config/events'
import { onAccountReset } from '@/services/account/accountData'
import { type AskPage, PagedList } from '@/stores/PagedList'

type Id = string | number

/** A list that outlives its page: the next visit begins with the rows of the last one. It is cleared at log-out. */
export function keptPages<T>(...of: ConstructorParameters<typeof PagedList<T>>) {
  const list = new PagedList<T>(...of)
  onAccountReset(list.clear)
  return list
}

interface KeptList {
  list: PagedList<any>
  /** `whose` and `which` of `Pages` that the rows were loaded for. */
  whose?: Id
  which?: Id
}

const keptLists = new Map<RecordKind, KeptList>()

function keptListOf(kind: RecordKind, ask: AskPage<any>) {
  const kept = keptLists.get(kind) ?? { list: keptPages(ask) }
  keptLists.set(kind, kept)
  return kept
}

interface Pages<T> {
  kind: RecordKind
  /** Shows an error message only if `matters()`: the page is still open and waits for this answer. */
  ask: (page: number, size: number, matters: () => boolean) => ReturnType<AskPage<T>>
  /** Id of the baby, or 'own' for pumpings. A change empties the list; without it nothing is requested. */
  whose: Id | undefined
  /** Period or filter. After a change the old rows stay until the answer comes. */
  which?: Id
  /** While false, nothing is requested; the rows are reloaded as soon as it is true again. */
  isShown?: boolean
}

/**
 * The list of all records of one kind. It shows the last visit's rows at once, and is reloaded whenever the page comes
 * back into focus. If that fails, it is emptied: old rows would look complete.
 */
export function usePages<T>({ kind, ask, whose, which = '', isShown = true }: Pages<T>) {
  const kept = keptListOf(kind, ask)
  const list: PagedList<T> = kept.list
  const isGone = useUnmountedRef()
  list.ask = (page, size, matters) => ask(page, size, () => !isGone.current && matters())

  const isOpening = useRef(true)
  // A layout effect, so that another baby's rows, or those of the last visit's period, are never drawn.
  useLayoutEffect(() => {
    if (kept.whose !== whose || (isOpening.current && kept.which !== which)) list.clear()
    kept.whose = whose
  }, [whose])
  const isAsked = whose !== undefined && isShown
  useEffect(() => {
    if (!isAsked) return
    void list.load(isOpening.current || kept.which !== which)
    isOpening.current = false
    kept.which = which
  }, [whose, which, isAsked])

  useRecordChanges(kind, () => isAsked && list.load(true), list.clear)
  return list
}
