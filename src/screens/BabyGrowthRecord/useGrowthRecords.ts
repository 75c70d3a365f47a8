import { observable, runInAction } from 'mobx'
import { useEffect, useMemo, useRef, useState } from 'react'
import { useDeletion } from '@/components/loading/useDeletion'
import { usePages } from '@/components/loading/usePages'
import {
  deleteGrowthRecord,
  fetchGrowthRecordAiAnalysis,
  fetchGrowthRecordList,
  type GrowthRecord,
} from '@/services/rest/babies'
import { showServerMessage } from '@/services/toast'

/**
 * The measurements of a baby, and how many of them were deleted on this page. `isStill` tells whether the page still
 * shows this baby.
 */
export function useGrowthRecords(babyId: number, isStill: (babyId: number) => Promise<boolean>) {
  const [deletions, setDeletions] = useState(0)
  const list = usePages<GrowthRecord>({
    kind: 'measurement',
    ask: async (currentPage, pageSize, matters) => {
      const answer = await fetchGrowthRecordList({ babyId, currentPage, pageSize })
      if (!answer.success && matters() && (await isStill(babyId))) {
        showServerMessage(answer, '获取生长记录失败')
      }
      return answer
    },
    whose: babyId,
  })
  const remove = ({ id }: GrowthRecord) => deleteGrowthRecord(id)
  const onDeleted = () => setDeletions((count) => count + 1)
  return { list, deletions, ...useDeletion({ list, remove, onDeleted }) }
}

/** The AI analysis of each requested measurement, by id; empty until the answer comes. */
export type Analyses = ReadonlyMap<number, string>

/** Requests the AI analysis of single measurements, and keeps it until the next `visit` of the page. */
export function useAnalyses(visit: string) {
  const analyses = useMemo(() => observable.map<number, string>(), [visit])
  const shownAnalyses = useRef<Analyses>(undefined)
  useEffect(() => {
    shownAnalyses.current = analyses
    return () => {
      shownAnalyses.current = undefined
    }
  }, [analyses])
  const analyse = async (id: number) => {
    if (analyses.has(id)) return
    runInAction(() => analyses.set(id, ''))
    const answer = await fetchGrowthRecordAiAnalysis(id)
    const text = answer.success && answer.data
    runInAction(() => (text ? analyses.set(id, text) : analyses.delete(id)))
    if (text) return
    if (shownAnalyses.current === analyses) {
      showServerMessage(answer, '生成分析失败')
    }
  }
  return { analyses: analyses as Analyses, analyse }
}
