import { useEffect, useLayoutEffect, useState } from 'react'
import { type AskPage, PagedList } from '@/stores/PagedList'

type Id = string | number

/**
 * `whose` rows: another one empties the list at once, none asks nothing. Another `which` (period, filter) keeps the
 * rows until its answer.
 */
export function usePages<T>(ask: AskPage<T>, whose: Id | undefined, which: Id = '') {
  const [list] = useState(() => new PagedList<T>(ask))
  list.ask = ask
  // Before anything is drawn: nobody sees the rows of somebody else.
  useLayoutEffect(() => list.clear, [whose])
  useEffect(() => {
    if (whose !== undefined) void list.load(true)
  }, [whose, which])
  return list
}
