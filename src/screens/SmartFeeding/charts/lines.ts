import dayjs, { type Dayjs } from 'dayjs'
import { withGiven } from '@/components/charts/chartPage'
import { translateAll } from '@/config/i18n/translate'
import { endOfWeek } from '@/services/records/labels'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'
import { type DateRange, type DateType, step } from '../components/dateRange'
import { nameOf } from './formatters'

/** Time and millilitres; null for a day in the future. */
type Point = [time: number, amount: number | null]
/** For each line, the amount that a record adds to it. */
type Amounts<T> = ((record: T) => number)[]

export interface Chart {
  option: Record<string, any>
  hasValidData: boolean
}

const DAY = 'YYYY-MM-DD'

/** A point for each record, by time. Equal times are set apart, since the axis has only one place for each. */
function pointPerRecord<T extends { date: Dayjs }>(records: T[], amounts: Amounts<T>): Point[][] {
  const sorted = [...records].sort((one, other) => one.date.valueOf() - other.date.valueOf())
  const times: number[] = []
  for (const { date } of sorted) times.push(Math.max(date.valueOf(), (times.at(-1) ?? 0) + 1))
  return amounts.map((amount) => sorted.map((record, index) => [times[index], amount(record)]))
}

/** A point for each day of the week or month. */
function pointPerDay<T extends { date: Dayjs }>(
  type: DateType,
  records: T[],
  { start, end }: DateRange,
  amounts: Amounts<T>,
): Point[][] {
  const sums = new Map<string, number[]>()
  for (const record of records) {
    const day = record.date.format(DAY)
    const known = sums.get(day)
    sums.set(
      day,
      amounts.map((amount, line) => (known?.[line] ?? 0) + (amount(record) || 0)),
    )
  }
  const [last, now] = [type === 1 ? endOfWeek(start) : end, dayjs()]
  const days: Dayjs[] = []
  for (let day = start.startOf('day'); !day.isAfter(last); day = step(0, day, 1)) days.push(day)
  return amounts.map((_, line) =>
    days.map((day) => [day.valueOf(), day.isAfter(now) ? null : (sums.get(day.format(DAY))?.[line] ?? 0)]),
  )
}

const weekdays = () => translateAll(['周日', '周一', '周二', '周三', '周四', '周五', '周六'])

/** The points of the period, a list for each line, with the formatter for their times. */
export function pointsOf<T extends { date: Dayjs }>(
  type: DateType,
  records: T[],
  range: DateRange,
  amounts: Amounts<T>,
) {
  const dated = records.filter(({ date }) => date.isValid())
  return {
    lines: type === 0 ? pointPerRecord(dated, amounts) : pointPerDay(type, dated, range, amounts),
    name: withGiven(nameOf, { type, days: weekdays() }),
    hasValidData: dated.length > 0,
  }
}

interface Look {
  unit: string
  tip: unknown
  series: object[]
  yAxis: object
  grid: { left: string; right: string; top: string; bottom: string }
  hasTips: boolean
  /** Where the visible part begins, in percent: for a day with many records, only the later half shows at first. */
  startsAt?: number
}

/** The ECharts option for a line chart in the style of all record pages. */
export function chartOf({ lines, name, hasValidData }: ReturnType<typeof pointsOf>, look: Look): Chart {
  const color = tavemiTheme.DARK_GARY_COLOR
  const isFlat = lines.flat().every(([, amount]) => !amount)
  return {
    hasValidData,
    option: {
      color: [TINT_COLOR],
      grid: { ...look.grid, containLabel: true },
      dataZoom: [{ type: 'inside', xAxisIndex: 0, filterMode: 'none', start: look.startsAt ?? 0, end: 100 }],
      tooltip: {
        show: look.hasTips,
        trigger: 'axis',
        triggerOn: 'click',
        formatter: look.tip,
        confine: true,
        enterable: true,
        hideDelay: 3000,
        backgroundColor: '#fff',
        borderWidth: 0,
        borderRadius: 12,
        padding: [3, 8],
        textStyle: { color: '#2C2C2C' },
        extraCssText: 'box-shadow: 0px 6px 6px rgba(153,153,153,0.08)',
        axisPointer: { lineStyle: { color: 'transparent' } },
      },
      xAxis: {
        type: 'category',
        boundaryGap: false,
        axisTick: { show: false },
        axisLine: { show: false },
        axisLabel: { color, fontSize: 11, hideOverlap: true, formatter: name },
      },
      yAxis: {
        type: 'value',
        min: 0,
        ...(isFlat && { max: 1 }),
        name: look.unit,
        axisLabel: { color, fontSize: 11 },
        ...look.yAxis,
      },
      series: look.series,
    },
  }
}

/** A smooth line, which ends today. */
export const line = (data: Point[], color: string, more?: object) => ({
  type: 'line',
  smooth: true,
  smoothMonotone: 'x',
  connectNulls: false,
  symbol: 'circle',
  symbolSize: 8,
  showAllSymbol: true,
  lineStyle: { width: 3, color },
  itemStyle: { color, borderColor: '#fff', borderWidth: 3 },
  data,
  ...more,
})
