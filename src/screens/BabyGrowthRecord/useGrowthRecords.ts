import { observable, runInAction } from 'mobx'
import { useEffect, useMemo, useRef } from 'react'
import { useDeletion } from '@/components/loading/useDeletion'
import { usePages } from '@/components/loading/usePages'
import {
  deleteGrowthRecord,
  fetchGrowthRecordAiAnalysis,
  fetchGrowthRecordList,
  type GrowthRecord,
} from '@/services/rest/babies'
import { showServerMessage } from '@/services/toast'

/** The measurements of a baby; `isStill` tells whether the page still shows this baby. */
export function useGrowthRecords(babyId: number, isStill: (babyId: number) => Promise<boolean>) {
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
  return { list, ...useDeletion({ kind: 'measurement', list, babyId, remove }) }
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
      showServerMessage(answer, '生成分析失败')
    }
  }
  return { told: told as Told, ask }
}
