/*
 * Builds the two line charts for pumping records, one of the total and one with a line for each
 * side, and sums the records up. Both charts take the same path: pointsOf makes the points, a
 * formatter from formatters gets its texts through withGiven, and chartOf puts the option
 * together. They share the grid, the axis style and the rule for where the visible part begins.
 */
import { withGiven } from '@/components/charts/chartPage'
import { fadingArea } from '@/components/charts/fadingArea'
import { translate } from '@/config/i18n/translate'
import type { SuckRecord } from '@/services/records/records'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'
import type { DateRange, DateType } from '../components/dateRange'
import { tipOfBoth, tipOfOne } from './formatters'
import { type Chart, chartOf, line, pointsOf } from './lines'

export const LEFT_COLOR = '#FF473A'
export const RIGHT_COLOR = '#FFC174'

const grid = { left: '6%', right: '10%', top: '20%', bottom: '0%' }
const yAxis = {
  nameGap: 10,
  nameTextStyle: { color: tavemiTheme.DARK_GARY_COLOR, align: 'left', padding: [0, 0, 0, -30] },
  axisLine: { show: true, lineStyle: { color: '#D8D8D8', width: 0.5 } },
  splitLine: { lineStyle: { color: '#D8D8D8', width: 0.2 } },
}

/** The unit for requesting sums; the server returns one for each day with either. */
export const getAggUnitType = (type: number) => (type === 0 ? 'DAYS' : 'MONTHS')

/**
 * A missing amount counts as 0; otherwise a single one would turn the whole sum into NaN.
 */
const add = (records: SuckRecord[], name: 'sum' | 'duration') =>
  records.reduce((total, record) => total + (record[name] || 0), 0)

/**
 * Durations are added before the division, so rounding happens once: 90 and 100 make 190 / 60,
 * which gives 3, while rounding each first would give 4. Nothing is filtered by date here.
 */
export const computeChartStats = (records: SuckRecord[]) => ({
  totalMilkVolume: add(records, 'sum'),
  totalMilkCount: records.length,
  totalTimeMin: Math.round(add(records, 'duration') / 60),
})

/**
 * Three records in a day are enough to open the chart on its later half; with two or fewer, and
 * for weeks and months, the whole axis shows.
 */
const startOf = (type: DateType, records: unknown[]) => (type === 0 && records.length > 2 ? 50 : 0)
/**
 * A function, so that the text is translated at each build and not once when the module loads.
 */
const tip = () => ({ what: translate('奶量'), unit: 'mL' })

export function buildTotalMilkChartOption(
  type: DateType,
  records: SuckRecord[],
  range: DateRange,
  hideTooltip = false,
): Chart {
  const points = pointsOf(type, records, range, [({ sum }) => sum])
  return chartOf(points, {
    unit: 'mL',
    hasTips: !hideTooltip,
    startsAt: startOf(type, records),
    tip: withGiven(tipOfOne, { ...tip(), name: points.name }),
    series: [
      line(points.lines[0], TINT_COLOR, {
        symbolSize: type === 0 ? 10 : 11,
        itemStyle: { color: TINT_COLOR, borderColor: '#fff', borderWidth: type === 0 ? 4 : 3 },
        areaStyle: fadingArea('251, 125, 91', 0.6),
      }),
    ],
    grid,
    yAxis,
  })
}

export function buildLeftRightMilkChartOption(
  type: DateType,
  records: SuckRecord[],
  range: DateRange,
  hideTooltip = false,
): Chart {
  // The order matters: the index of a side here also picks its line of points, and tipOfBoth reads
  // the first tapped point as left and the second as right.
  const sides = [
    { name: translate('左'), color: LEFT_COLOR },
    { name: translate('右'), color: RIGHT_COLOR },
  ]
  const points = pointsOf(type, records, range, [
    ({ leftMilkAmount }) => leftMilkAmount,
    ({ rightMilkAmount }) => rightMilkAmount,
  ])
  const [left, right] = sides.map(({ name }) => name)
  return chartOf(points, {
    unit: 'mL',
    hasTips: !hideTooltip,
    startsAt: startOf(type, records),
    tip: withGiven(tipOfBoth, { ...tip(), name: points.name, total: translate('总'), left, right }),
    series: sides.map(({ name, color }, side) =>
      line(points.lines[side], color, {
        name,
        lineStyle: { width: 2, color },
        itemStyle: { color: '#fff', borderColor: color, borderWidth: 3 },
      }),
    ),
    grid,
    yAxis,
  })
}
