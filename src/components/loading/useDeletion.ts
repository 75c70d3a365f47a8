import { useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import { showRefusal, Toast } from '@/services/toast'
import type { PagedList } from '@/stores/PagedList'

interface Deletion<R> {
  remove: (row: R) => Promise<RequestResult>
  /** Whether the list is still whose it was: another baby's row may have the same id. */
  isStill?: () => boolean | Promise<boolean>
  /** `listed` ends once the rows below have moved up. */
  onDeleted?: (listed?: Promise<unknown>) => unknown
}

/** Deletes rows of a list, one after the other, and tells how it went. */
export function useDeletion<R extends { id: number }>(
  list: PagedList<R>,
  { remove, isStill = () => true, onDeleted }: Deletion<R>,
) {
  const [deletingId, setDeletingId] = useState<number>()
  const takeOut = async (id: number) => {
    if (!(await isStill())) return
    const listed = list.remove(id)
    onDeleted?.(listed)
  }
  const [onDelete] = useTask(async (row: R) => {
    setDeletingId(row.id)
    const answer = await remove(row)
    setDeletingId(undefined)
    if (!answer.success) return showRefusal(answer, answer.message || '删除失败')
    Toast.success(translate('删除成功'))
    void takeOut(row.id)
  })
  return { deletingId, onDelete }
}
