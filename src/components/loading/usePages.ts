import { useEffect, useLayoutEffect, useRef } from 'react'
import { useRecordChanges } from '@/components/hooks/useRecordChanges'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import type { RecordKind } from '@/config/events'
import { onAccountLeaves } from '@/services/account/leaving'
import { type AskPage, PagedList } from '@/stores/PagedList'

type Id = string | number

/** Rows that outlast their page: the next visit begins with what the last one showed. They leave with the account. */
export function keptPages<T>(...of: ConstructorParameters<typeof PagedList<T>>) {
  const list = new PagedList<T>(...of)
  onAccountLeaves(list.clear)
  return list
}

interface Kept {
  list: PagedList<any>
  /** What its rows are about. */
  whose?: Id
  which?: Id
}

/** A record that was just added has an id of its own, below 0, until the server lists it. */
let lastNewId = 0
/** Nothing can be done with it yet. */
export const isUnlisted = ({ id }: { id: number }) => id < 0

const visited = new Map<RecordKind, Kept>()

function keptOf(kind: RecordKind, ask: AskPage<any>) {
  const kept = visited.get(kind) ?? { list: keptPages(ask) }
  visited.set(kind, kept)
  return kept
}

interface Pages<T> {
  kind: RecordKind
  /** Tells why something didn't come if it `matters`: it is still wanted, and no known rows stay in its place. */
  ask: (page: number, size: number, matters: () => boolean) => ReturnType<AskPage<T>>
  /** Another baby's rows empty the list at once; nobody's are asked for. */
  whose: Id | undefined
  /** Another period or filter keeps the rows until its answer. */
  which?: Id
  /** Out of sight nothing is asked; the rows come anew as soon as they are seen. */
  isShown?: boolean
  /** Whether a record that was just added stands among them. */
  holds?: (record: T) => boolean
}

/**
 * The records of one kind. They show at once as the last visit has left them, follow what is saved on this phone, and
 * come anew at each return.
 */
export function usePages<T>({ kind, ask, whose, which = '', isShown = true, holds }: Pages<T>) {
  const kept = keptOf(kind, ask)
  const list: PagedList<T> = kept.list
  const isGone = useUnmountedRef()
  list.ask = (page, size, matters) =>
    ask(page, size, () => !isGone.current && matters() && (page > 1 || list.state === 'loading'))

  const isOpening = useRef(true)
  // Before anything is drawn: nobody sees the rows of somebody else, or of a period that the last visit had chosen.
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

  useRecordChanges(
    kind,
    () => isAsked && list.load(),
    ({ deed, record }) => {
      if (record.babyId !== undefined && record.babyId !== whose) return
      if (deed === 'deleted') return list.remove(record.id ?? 0)
      if (deed === 'corrected') return list.change(record.id ?? 0, record as Partial<T>)
      if (holds?.(record as T) ?? true) return list.add({ ...record, id: --lastNewId } as T)
    },
  )
  return list
}
