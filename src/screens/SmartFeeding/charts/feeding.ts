/*
 * Turns feed records into a trend chart option, and into a total, an average and texts. The
 * chart's points come from pointsOf and go with a tooltip formatter to chartOf. The statistics
 * don't use those points but filter and group the records themselves, so changing one path leaves
 * the other as it was.
 */
import { withGiven } from '@/components/charts/chartPage'
import { fadingArea } from '@/components/charts/fadingArea'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { FeedRecord } from '@/services/records/records'
import { DynamicColors, QDynamicValue } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'
import type { DateRange, DateType } from '../components/dateRange'
import { tipOfOne } from './formatters'
import { type Chart, chartOf, line, pointsOf } from './lines'

const ruleColour = new QDynamicValue('#EFEFEF', DynamicColors.borderBottomColor.dark)

export function buildFeedTrendChartOption(
  type: DateType,
  records: FeedRecord[],
  range: DateRange,
  unit = 'ml',
  hideTooltip = false,
): Chart {
  // For a day, pointsOf plots each record with a valid date without checking the range, so the
  // records handed in must already be that day's.
  const points = pointsOf(type, records, range, [({ waterOutput }) => waterOutput])
  return chartOf(points, {
    unit,
    hasTips: !hideTooltip,
    tip: withGiven(tipOfOne, { what: translate('奶量'), unit, name: points.name }),
    series: [line(points.lines[0], TINT_COLOR, { areaStyle: fadingArea('255, 134, 78', 0.45) })],
    grid: { left: '2%', right: '4%', top: '12%', bottom: '4%' },
    yAxis: {
      nameGap: 8,
      nameTextStyle: { color: tavemiTheme.DARK_GARY_COLOR, align: 'right', padding: [0, 6, 0, 0] },
      splitLine: { lineStyle: { color: ruleColour.value, width: 1 } },
    },
  })
}

/** Sum and daily average of the records within the range. Days without milk don't count for the average. */
export function computeFormulaFeedStats(records: FeedRecord[], { start, end }: DateRange) {
  const days = new Map<string, number>()
  for (const { date, waterOutput } of records) {
    // Comparing by whole days keeps records at any time of the first and last day.
    if (!date.isValid() || date.isBefore(start, 'day') || date.isAfter(end, 'day')) continue
    const day = date.format('YYYY-MM-DD')
    days.set(day, (days.get(day) ?? 0) + (waterOutput || 0))
  }
  const sums = [...days.values()]
  const totalVolume = sums.reduce((total, sum) => total + sum, 0)
  // Daily sums of 300, 0 and 501 give a total of 801 over 2 days, so 400.5, rounded to 401. With
  // no milk at all the divisor becomes 1, and the average is 0 instead of NaN.
  return { totalVolume, dailyAverage: Math.round(totalVolume / (sums.filter((sum) => sum > 0).length || 1)) }
}

/** "1,235" in every language. */
export const formatFeedVolume = (amount: number) => Math.round(amount).toLocaleString('en-US')

const SUBTITLES: TextKey[] = ['当日摄入 (ml)', '当周摄入 (ml)', '当月摄入 (ml)']
export const getFormulaFeedRangeSubtitle = (type: number) => translate(SUBTITLES[type] ?? '摄入 (ml)')
