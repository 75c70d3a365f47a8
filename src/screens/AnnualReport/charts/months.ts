import dayjs from 'dayjs'
import { unpack } from '@/services/records/records'
import { fields, listOf, number } from '@/services/request/readers'
import type { RequestResult } from '@/services/request/types'
import { queryYearReportAggData } from '@/services/rest/aggregates'
import { suckWeeklyReportPpCurve } from '@/services/rest/pumping'

type Item = Record<string, unknown>

/** From the first to the last millisecond of a local year. */
const span = (year: number) => ({
  startTime: new Date(year, 0, 1).getTime(),
  endTime: new Date(year + 1, 0, 1).getTime() - 1,
})

/** The server wraps some answers in another one. */
function unwrapped(answer: RequestResult): RequestResult {
  const inner = fields(answer.data)
  return inner?.code ? (inner as RequestResult) : answer
}

/** Sums of the amounts of each month, January first. The year is ignored: last year's December counts as December. */
function byMonth(answer: RequestResult, date: (item: Item) => unknown, amount: (item: Item) => unknown) {
  const { code, data } = unwrapped(answer)
  if (String(code) !== '200' || !Array.isArray(data)) return { ...answer, success: false, data: undefined }
  const months: number[] = Array(12).fill(0)
  for (const item of listOf(fields)(data)) {
    const month = dayjs(String(date(item))).month()
    if (month in months) months[month] += number(amount(item)) ?? 0
  }
  // Sums of fractions are inexact in JavaScript.
  return { success: true, data: months.map((sum) => Math.round(sum * 100) / 100) }
}

/** Millilitres pumped with the milk boost, by month. */
export const boostOf = async (year: number) =>
  byMonth(
    await suckWeeklyReportPpCurve(span(year)),
    (item) => item.statDate,
    (item) => item.totalMilkAmount,
  )

/** The server requires a serial number even for the total of all pumps. */
const ALL_PUMPS = '111'

/** All millilitres pumped, by month. */
export const volumeOf = async (year: number) =>
  byMonth(
    await queryYearReportAggData({ sno: ALL_PUMPS, ...span(year) }),
    (item) => item.date,
    (item) => unpack(item.data).sum,
  )
