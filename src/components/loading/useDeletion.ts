import { useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { appEvents, type RecordKind } from '@/config/events'
import { translate } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import { showServerMessage, Toast } from '@/services/toast'
import type { PagedList } from '@/stores/PagedList'

interface Deletion<R> {
  kind: RecordKind
  list: PagedList<R>
  /** The baby that the records belong to; pumpings belong to none. */
  babyId?: number
  remove: (row: R) => Promise<RequestResult>
}

/** Deletes records of a list, one after the other, with a message about success or failure. */
export function useDeletion<R extends { id: number }>({ kind, list, babyId, remove }: Deletion<R>) {
  const [deletingId, setDeletingId] = useState<number>()
  const [onDelete] = useTask(async (row: R) => {
    setDeletingId(row.id)
    const answer = await remove(row)
    setDeletingId(undefined)
    if (answer.success) {
      Toast.success(translate('删除成功'))
      return appEvents.emit('recorded', { kind, deed: 'deleted', record: { id: row.id, babyId } })
    }
    showServerMessage(answer, '删除失败')
    // The record may be gone already, deleted on another phone.
    void list.load()
  })
  return { deletingId, onDelete }
}
