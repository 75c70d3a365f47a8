import { observable, runInAction } from 'mobx'
import { useEffect, useMemo, useRef, useState } from 'react'
import { useReturn } from '@/components/hooks/useReturn'
import { useTask } from '@/components/hooks/useTask'
import { usePages } from '@/components/loading/usePages'
import { translate } from '@/config/i18n/translate'
import {
  deleteGrowthRecord,
  fetchGrowthRecordAiAnalysis,
  fetchGrowthRecordList,
  type GrowthRecord,
} from '@/services/rest/babies'
import { showRefusal, Toast } from '@/services/toast'

/** The measurements of a baby, anew at each return; `isStill` tells whether somebody still looks at this baby. */
export function useGrowthRecords(babyId: number, isStill: (babyId: number) => Promise<boolean>) {
  const list = usePages<GrowthRecord>(async (currentPage) => {
    const answer = await fetchGrowthRecordList({ babyId, currentPage })
    if (!answer.success && (await isStill(babyId))) {
      showRefusal(answer, answer.message || '获取生长记录失败')
    }
    return answer
  }, babyId)
  useReturn(() => list.load())

  const [deleted, setDeleted] = useState(0)
  const [deletingId, setDeletingId] = useState<number>()
  const [remove] = useTask(async ({ id }: GrowthRecord) => {
    setDeletingId(id)
    const answer = await deleteGrowthRecord(id)
    setDeletingId(undefined)
    if (!answer.success) return showRefusal(answer, answer.message || '删除失败')
    Toast.success(translate('删除成功'))
    setDeleted((count) => count + 1)
    if (await isStill(babyId)) await list.remove(id)
  })
  return { list, remove, deletingId, deleted }
}

/** What is told about a single measurement; empty while somebody thinks about it. */
export type Told = ReadonlyMap<number, string>

/** What was asked about single measurements, until the next `visit`. */
export function useAnalyses(visit: string) {
  const told = useMemo(() => observable.map<number, string>(), [visit])
  const present = useRef<Told>(undefined)
  useEffect(() => {
    present.current = told
    return () => {
      present.current = undefined
    }
  }, [told])
  const ask = async (id: number) => {
    if (told.has(id)) return
    runInAction(() => told.set(id, ''))
    const answer = await fetchGrowthRecordAiAnalysis(id)
    const text = answer.success && answer.data
    runInAction(() => (text ? told.set(id, text) : told.delete(id)))
    if (text) return
    if (present.current === told) {
      showRefusal(answer, (!answer.success && answer.message) || '生成分析失败')
    }
  }
  return { told: told as Told, ask }
}
