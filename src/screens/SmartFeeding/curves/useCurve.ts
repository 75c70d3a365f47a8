import { useEffect, useRef, useState } from 'react'
import { useReturn } from '@/components/hooks/useReturn'
import type { RequestResult } from '@/services/request/types'
import { type DateRange, type DateType, wholePeriod } from '../components/dateRange'

/** What a home tells its tabs. */
export interface CurveProps {
  snoList: string[]
  dateType: DateType
  date: DateRange
  /** Its tab is the one that is seen. */
  active: boolean
  /** Another one whenever the period was changed: the figures rise anew. */
  contentGeneration?: number
  onAddPress?: () => void
}

/** From and to, in milliseconds. */
export interface Times {
  startTime: number
  endTime: number
}

interface Shown<T> {
  visit: string
  period?: string
  data?: T
  state: 'loading' | 'failed' | 'ready'
}

/**
 * What a tab shows about a period: loaded anew at each visit and at each return to the page. Another period keeps
 * what there is until its answer comes, another visit or somebody else's data doesn't. `ask` says itself why
 * something didn't come, as long as it still `matters`.
 */
export function useCurve<T>(
  { active, snoList, dateType, date }: CurveProps,
  ask: (times: Times, matters: () => boolean) => Promise<RequestResult<T>>,
  whose: string | number = '',
) {
  const visits = useRef({ count: 0, active: false })
  if (active && !visits.current.active) visits.current.count++
  visits.current.active = active
  const visit = [visits.current.count, whose, ...snoList].join()
  const period = [dateType, date.start.valueOf(), date.end.valueOf()].join()

  const [shown, setShown] = useState<Shown<T>>({ visit, state: 'loading' })
  const turn = useRef(0)
  const load = async () => {
    const own = ++turn.current
    const matters = () => own === turn.current
    setShown((now) =>
      now.visit === visit && now.data !== undefined
        ? { ...now, state: now.period === period ? 'ready' : 'loading' }
        : { visit, state: 'loading' },
    )
    const { start, end } = wholePeriod(dateType, date.start)
    const answer = await ask({ startTime: start.valueOf(), endTime: end.valueOf() }, matters)
    if (!matters()) return
    setShown((now) => {
      if (answer.success) return { visit, period, data: answer.data, state: 'ready' }
      return now.data !== undefined && now.period === period ? now : { visit, state: 'failed' }
    })
  }
  useEffect(() => {
    if (active) void load()
    return () => void turn.current++
  }, [active, visit, period])
  useReturn(() => active && load())
  const { data, state } = shown.visit === visit ? shown : { data: undefined, state: 'loading' as const }
  return { data, state, load }
}

/** Of the records that are there those that belong to the period. */
export const within = <T extends { date: DateRange['start'] }>(
  records: T[] = [],
  { start, end }: DateRange,
) => records.filter(({ date }) => !date.isBefore(start) && !date.isAfter(end))
