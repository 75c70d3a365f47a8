import { useRef } from 'react'
import { useRecordChanges } from '@/components/hooks/useRecordChanges'
import { useLoad } from '@/components/loading/useLoad'
import type { RecordKind } from '@/config/events'
import type { RequestResult } from '@/services/request/types'
import { type DateRange, type DateType, wholePeriod } from '../components/dateRange'

/** Props of all tabs with curves. */
export interface CurveProps {
  snoList: string[]
  dateType: DateType
  date: DateRange
  /** Whether the tab is selected. */
  active: boolean
  /** Changes with the period, which restarts the animation of the figures. */
  contentGeneration?: number
  onAddPress?: () => void
}

/** In milliseconds. */
export interface Times {
  startTime: number
  endTime: number
}

/**
 * The data of a curve tab for the selected period. When a record was saved, it is dropped until the new answer comes.
 */
export function useCurve<T>(
  kind: RecordKind,
  { active, snoList, dateType, date }: CurveProps,
  ask: (times: Times, matters: () => boolean) => Promise<RequestResult<T>>,
  whose: string | number = '',
) {
  const visit = useRef({ count: 0, isOn: false, of: null as string | null }).current
  if (active && !visit.isOn) visit.count++
  visit.isOn = active
  // A tab that was left keeps its data until it is out of sight, and requests nothing more.
  if (active)
    visit.of = [visit.count, whose, dateType, date.start.valueOf(), date.end.valueOf(), ...snoList].join()
  const curve = useLoad((matters) => {
    const { start, end } = wholePeriod(dateType, date.start)
    return ask({ startTime: start.valueOf(), endTime: end.valueOf() }, matters)
  }, visit.of)
  useRecordChanges(
    kind,
    () => active && curve.renew(),
    () => curve.set(),
  )
  return curve
}
