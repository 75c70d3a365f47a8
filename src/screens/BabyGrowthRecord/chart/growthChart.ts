import { withGiven } from '@/components/charts/chartPage'
import { translate } from '@/config/i18n/translate'
import type { GrowthCurvePoint, GrowthMetricType } from '@/services/rest/babies'
import { DynamicColors, QDynamicValue } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'
import { bottomOf, tipOfMeasure, topOf, wholeNumber } from './formatters'
import {
  type GrowthReference,
  type GrowthReferenceRow,
  WHO_HEAD_CIRCUMFERENCE_STANDARDS,
  WHO_HEIGHT_STANDARDS,
  WHO_WEIGHT_STANDARDS,
} from './standards'

type Column = 'low' | 'median' | 'high'
type Amounts = (number | null)[]

/** WHO tables by type: 1 weight, 2 height, 3 head size. */
const STANDARDS: Record<GrowthMetricType, GrowthReference | undefined> = {
  1: WHO_WEIGHT_STANDARDS,
  2: WHO_HEIGHT_STANDARDS,
  3: WHO_HEAD_CIRCUMFERENCE_STANDARDS,
}

/** The WHO's table; none for a baby whose sex isn't known, since boys and girls grow differently. */
const standardOf = (type: number, gender = 0) => STANDARDS[type as GrowthMetricType]?.[gender]

export const hasWhoReference = (type: number, gender?: number) => !!standardOf(type, gender)

const monthName = (months: number) => translate('{{months}} 个月', { months })

/** The value for an age, interpolated between two rows of the table. Beyond the table its first or last row counts. */
function valueAt(table: GrowthReferenceRow[], month: number, column: Column) {
  const next = table.findIndex(({ ageMonth }) => month <= ageMonth)
  if (next < 0) return table[table.length - 1][column]
  const above = table[next]
  if (next === 0 || above.ageMonth === month) return above[column]
  const below = table[next - 1]
  const part = (month - below.ageMonth) / (above.ageMonth - below.ageMonth)
  return Math.round(100 * (below[column] + (above[column] - below[column]) * part)) / 100
}

/** The part of the chart that is visible at first, in per cent: the measured months and two more at each side. */
function visibleRange(values: Amounts) {
  const measured = values.flatMap((value, index) => (value === null ? [] : [index]))
  const last = values.length - 1
  if (last < 1 || !measured.length) return { start: 0, end: 100 }
  return {
    start: (Math.max(0, measured[0] - 2) / last) * 100,
    end: (Math.min(last, measured[measured.length - 1] + 2) / last) * 100,
  }
}

const rule = new QDynamicValue('#F0F0F0', DynamicColors.borderBottomColor.dark)
const fill = new QDynamicValue('#F6F3F2', '#35302E')

interface ChartContent {
  months: number[]
  /** One value for each of `months`. */
  values: Amounts
  unit: string
  hasTips: boolean
  /** Space at the right of the chart. */
  right: string
  /** WHO curves behind the baby's line. */
  reference?: object[]
}

function optionOf({
  months,
  values,
  unit,
  hasTips,
  right,
  reference = [],
}: ChartContent): Record<string, any> {
  const color = tavemiTheme.DARK_GARY_COLOR
  return {
    color: [TINT_COLOR],
    grid: { left: '2%', right, top: '14%', bottom: '4%', containLabel: true },
    // Points outside of the visible part are filtered out, so that the axis fits the visible ones.
    dataZoom: [
      {
        type: 'inside',
        xAxisIndex: 0,
        filterMode: 'filter',
        zoomLock: false,
        moveOnMouseWheel: true,
        preventDefaultMouseMove: false,
        ...visibleRange(values),
      },
    ],
    tooltip: {
      show: hasTips,
      trigger: 'item',
      triggerOn: 'click',
      formatter: withGiven(tipOfMeasure, { unit }),
      alwaysShowContent: false,
      confine: true,
      hideDelay: 3000,
      axisPointer: { type: 'none' },
      backgroundColor: '#fff',
      borderWidth: 0,
      borderRadius: 12,
      padding: [6, 10],
      textStyle: { color: '#2C2C2C' },
      extraCssText: 'box-shadow: 0 4px 16px rgba(60, 40, 20, 0.16)',
    },
    xAxis: {
      type: 'category',
      data: months.map(monthName),
      boundaryGap: false,
      axisTick: { show: false },
      axisLine: { show: false },
      splitLine: { show: false },
      axisLabel: { color, fontSize: 11, hideOverlap: true },
    },
    yAxis: {
      type: 'value',
      name: unit,
      nameLocation: 'end',
      nameTextStyle: { color, align: 'right', padding: [0, 6, 0, 0] },
      axisLine: { show: false },
      axisTick: { show: false },
      axisLabel: { color, fontSize: 11, formatter: wholeNumber },
      splitLine: { lineStyle: { color: rule.value, width: 1 } },
      scale: true,
      splitNumber: 4,
      minInterval: 1,
      min: bottomOf,
      max: topOf,
    },
    series: [
      ...reference,
      {
        name: '宝宝',
        type: 'line',
        smooth: true,
        connectNulls: true,
        symbol: 'circle',
        symbolSize: 8,
        showSymbol: true,
        showAllSymbol: true,
        lineStyle: { width: 3, color: TINT_COLOR },
        itemStyle: { color: TINT_COLOR, borderColor: '#fff', borderWidth: 2 },
        z: 10,
        data: values,
      },
    ],
  }
}

/** The WHO's 3rd, 50th and 97th percentiles as lines, with a filled band between the outer two. */
function referenceOf(table: GrowthReferenceRow[], months: number[]) {
  const column = (name: Column) => months.map((month) => valueAt(table, month, name))
  const [low, median, high] = [column('low'), column('median'), column('high')]
  const still = { type: 'line', smooth: true, silent: true, symbol: 'none' }
  const band = { ...still, stack: 'who-band', lineStyle: { width: 0, opacity: 0 }, z: 1 }
  const line = (name: string, data: number[]) => ({
    ...still,
    name: `WHO ${name}`,
    clip: false,
    lineStyle: { type: 'dashed', width: 1, color: '#D0D0D0' },
    endLabel: {
      show: true,
      formatter: name,
      color: '#C9A06C',
      fontSize: 11,
      distance: 8,
    },
    z: 2,
    data,
  })
  return [
    { ...band, name: 'WHO-band-base', data: low },
    {
      ...band,
      name: 'WHO-band-fill',
      areaStyle: { color: fill.value, opacity: 1 },
      data: high.map((value, index) => value - low[index]),
    },
    line('3%', low),
    line('50%', median),
    line('97%', high),
  ]
}

/** A chart of a baby's measurements by age, over the WHO's curves where there are any. */
export function buildGrowthChartOption(
  type: number,
  gender: number | undefined,
  points: GrowthCurvePoint[],
  unit: string,
  hideTooltip = false,
) {
  const own = points
    .filter(({ ageMonth, value }) => Number.isFinite(ageMonth) && Number.isFinite(value))
    .sort((one, other) => one.ageMonth - other.ageMonth)
  const hasBabyData = own.length > 0
  const table = standardOf(type, gender)
  if (!table) {
    const months = own.map(({ ageMonth }) => ageMonth)
    const values = own.map(({ value }) => value)
    const option = optionOf({ months, values, unit, hasTips: !hideTooltip, right: '4%' })
    return { option, hasValidData: hasBabyData, hasBabyData }
  }
  // Of several measurements in a month the last one counts.
  const byMonth = new Map(own.map(({ ageMonth, value }) => [ageMonth, value]))
  const months = [...new Set([...table.map(({ ageMonth }) => ageMonth), ...byMonth.keys()])].sort(
    (one, other) => one - other,
  )
  const option = optionOf({
    months,
    values: months.map((month) => byMonth.get(month) ?? null),
    unit,
    hasTips: hasBabyData && !hideTooltip,
    right: '18%',
    reference: referenceOf(table, months),
  })
  return { option, hasValidData: true, hasBabyData }
}
