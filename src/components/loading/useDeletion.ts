import { useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import { showServerMessage, Toast } from '@/services/toast'
import type { PagedList } from '@/stores/PagedList'

interface Deletion<R> {
  list: PagedList<R>
  remove: (row: R) => Promise<RequestResult>
  /** Reloads what else the page shows of the records, such as sums. */
  onDeleted: () => void
}

/** Deletes records of a list, one after the other, with a message about success or failure. */
export function useDeletion<R extends { id: number }>({ list, remove, onDeleted }: Deletion<R>) {
  const [deletingId, setDeletingId] = useState<number>()
  const [onDelete] = useTask(async (row: R) => {
    setDeletingId(row.id)
    const answer = await remove(row)
    setDeletingId(undefined)
    if (!answer.success) return showServerMessage(answer, '删除失败')
    Toast.success(translate('删除成功'))
    void list.remove(row.id)
    onDeleted()
  })
  return { deletingId, onDelete }
}
