import { useEffect, useState } from 'react'
import { useRefocus } from '@/components/hooks/useRefocus'
import { useLoad } from '@/components/loading/useLoad'
import {
  type FormulaArchiveRecord,
  fetchFormulaArchiveDetail,
  fetchFormulaArchiveList,
} from '@/services/rest/formula'
import { showServerMessage } from '@/services/toast'

type Id = FormulaArchiveRecord['id']

/**
 * One baby's formulas, and the figures of the selected one, which is the last at first. `isStill` tells whether the
 * page still shows this baby.
 */
export function useArchive(babyId: number, isStill: (babyId: number) => Promise<boolean>) {
  const stages = useLoad(async () => {
    const answer = await fetchFormulaArchiveList(babyId)
    if (!answer.success && (await isStill(babyId))) showServerMessage(answer, '获取奶粉档案失败')
    return answer
  }, babyId)
  const items = stages.data ?? []
  const [chosen, choose] = useState<Id>()
  const current = items.find(({ id }) => id === chosen) ?? items.at(-1)
  // Keeps the same formula selected when newer ones are added.
  useEffect(() => choose(current?.id), [current?.id])
  const detail = useLoad(async () => {
    const { success, data = {} } = await fetchFormulaArchiveDetail(babyId, current?.id ?? 0)
    // Without an answer no figures are shown: after a change the former ones would be wrong.
    return { success: true, data: success ? data : {} }
  }, current?.id ?? null)
  const reload = () => {
    if (current) void detail.load()
    return stages.load()
  }
  useRefocus(reload)
  const { summary, totalCostAmount } = detail.data ?? {}
  const isCounting = !!current && detail.state === 'loading'
  return { stages, items, current, choose, reload, isCounting, figures: { ...summary, totalCostAmount } }
}
