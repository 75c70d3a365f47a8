import { useEffect, useState } from 'react'
import { useLoad } from '@/components/useLoad'
import { useReturn } from '@/components/useReturn'
import {
  type FormulaArchiveRecord,
  fetchFormulaArchiveDetail,
  fetchFormulaArchiveList,
} from '@/services/rest/formula'
import { showRefusal } from '@/services/toast'

type Id = FormulaArchiveRecord['id']

async function loadStages(babyId: Id) {
  const answer = await fetchFormulaArchiveList(babyId)
  if (!answer.success) showRefusal(answer, answer.message || '获取奶粉档案失败')
  return answer
}

/** One baby's formulas, and the figures of the one that is looked at: the last, until another is chosen. */
export function useArchive(babyId: Id) {
  const stages = useLoad(() => loadStages(babyId), babyId)
  const items = stages.data ?? []
  const [chosen, choose] = useState<Id>()
  const current = items.find(({ id }) => id === chosen) ?? items.at(-1)
  // It stays the chosen one when others follow.
  useEffect(() => choose(current?.id), [current?.id])
  const detail = useLoad(() => fetchFormulaArchiveDetail(babyId, current?.id ?? 0), current?.id)
  const reload = () => {
    if (current) void detail.load()
    return stages.load()
  }
  useReturn(reload)
  const { summary, totalCostAmount } = detail.data ?? {}
  return { stages, items, current, choose, reload, figures: { ...summary, totalCostAmount } }
}
