/*
 * Loads the pumpings of a period twice over, singly and as sums by day, and chooses which of them
 * the curve shows. Both lists travel through useCurve as one value, so they belong to the same
 * period. The stats use the single pumpings whatever the curve shows.
 */
import type { TextKey } from '@/config/i18n/translate'
import { parseSuckRecordItem, type SuckRecord } from '@/services/records/records'
import type { RequestResult } from '@/services/request/types'
import { querySuckRecordAggDataV2, querySuckRecordDetailV2 } from '@/services/rest/pumping'
import { showServerMessage } from '@/services/toast'
import { computeChartStats, getAggUnitType } from '../charts/pumping'
import { type CurveProps, type Times, useCurve } from './useCurve'

interface Pumpings {
  each: SuckRecord[]
  /** Sums by day; empty for a single day, or if that request has failed. */
  days: SuckRecord[]
}

/** The pumpings of a period, and the records for its curve: the sums by day if they have amounts. */
export function usePumpings(props: CurveProps, hasAmount: (day: SuckRecord) => boolean) {
  const { snoList, dateType } = props
  const ask = async (times: Times, matters: () => boolean): Promise<RequestResult<Pumpings>> => {
    const showFailure = (answer: RequestResult<unknown>, otherwise: TextKey) =>
      matters() && showServerMessage(answer, otherwise)
    // Both requests run at the same time. A dateType of 0 asks for no sums, so days stays
    // undefined.
    const [each, days] = await Promise.all([
      querySuckRecordDetailV2({ ...times, snoList, size: 1000 }),
      dateType
        ? querySuckRecordAggDataV2({ ...times, snoList, unitType: getAggUnitType(dateType) })
        : undefined,
    ])
    // Without the single pumpings there is nothing to fall back on, so the whole load fails.
    if (!each.success) {
      showFailure(each, '获取曲线数据失败')
      return { success: false }
    }
    // Failed sums are reported but don't fail the load: days becomes empty and the curve uses the
    // single pumpings.
    if (days && !days.success) showFailure(days, '获取聚合数据失败')
    return {
      success: true,
      data: {
        each: (each.data?.records ?? []).map(parseSuckRecordItem),
        days: (days?.success && days.data ? days.data : []).map(parseSuckRecordItem),
      },
    }
  }
  const curve = useCurve('pumping', props, ask)
  const { each = [], days = [] } = curve.data ?? {}
  // One day with an amount is enough to choose the sums; if all are 0, the single pumpings are
  // shown.
  return {
    curve,
    stats: curve.data && computeChartStats(each),
    records: days.some(hasAmount) ? days : each,
  }
}
