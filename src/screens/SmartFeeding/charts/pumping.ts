import { withGiven } from '@/components/charts/chartPage'
import { translate } from '@/config/i18n/translate'
import type { SuckRecord } from '@/services/records/records'
import { TINT_COLOR } from '@/theme/palettes'
import type { DateRange, DateType } from '../components/dateRange'
import { tipOfBoth, tipOfOne } from './formatters'
import { areaStyle, type Chart, chartOf, isDense, line, pointsOf } from './lines'

export const LEFT_COLOR = '#FF473A'
export const RIGHT_COLOR = '#FFC174'

/** The unit for requesting sums; the server returns one for each day with either. */
export const getAggUnitType = (type: number) => (type === 0 ? 'DAYS' : 'MONTHS')

const add = (records: SuckRecord[], name: 'sum' | 'duration') =>
  records.reduce((total, record) => total + (record[name] || 0), 0)

export const computeChartStats = (records: SuckRecord[]) => ({
  totalMilkVolume: add(records, 'sum'),
  totalMilkCount: records.length,
  totalTimeMin: Math.round(add(records, 'duration') / 60),
})

const startOf = (type: DateType, records: unknown[]) => (type === 0 && records.length > 2 ? 50 : 0)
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
    series: [line(points.lines[0], TINT_COLOR, { areaStyle })],
  })
}

export function buildLeftRightMilkChartOption(
  type: DateType,
  records: SuckRecord[],
  range: DateRange,
  hideTooltip = false,
): Chart {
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
        itemStyle: { color: '#fff', borderColor: color, borderWidth: isDense(points.lines[side]) ? 1.5 : 3 },
      }),
    ),
  })
}
