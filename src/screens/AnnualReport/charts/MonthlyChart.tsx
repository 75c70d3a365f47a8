/*
 * Loads twelve monthly sums through the given ask function and draws them as a smooth line with a
 * filled area. MonthlyChart decides between chart and note, and optionOf turns the sums into the
 * ECharts option. The tooltip's formatter is passed with its words through withGiven, as it cannot
 * reach variables of this module.
 */
import { Pressable, StyleSheet } from 'react-native'
import { withGiven } from '@/components/charts/chartPage'
import { Echarts } from '@/components/charts/Echarts'
import { fadingArea } from '@/components/charts/fadingArea'
import { useLoad } from '@/components/loading/useLoad'
import type { RequestResult } from '@/services/request/types'
import { FontText } from '@/theme/FontText'
import { TINT_COLOR } from '@/theme/palettes'
import { usePageWidth } from '../story/usePageWidth'
import { tipOfMonth } from './formatters'

const GREY = '#A7A8A9'
/**
 * Spread into the x axis, where a narrow page overrides the size, and used as it is on the y axis.
 */
const label = { color: GREY, fontSize: 10 }
const hidden = { show: false }

/**
 * The position in months makes the label: index 0 becomes 1月, index 11 becomes 12月. Interval 0
 * shows every label, which is why a narrow page needs smaller ones.
 */
const optionOf = (months: number[], isNarrow: boolean) => ({
  color: [TINT_COLOR],
  tooltip: {
    trigger: 'axis',
    triggerOn: 'click',
    alwaysShowContent: false,
    hideDelay: 3000,
    confine: true,
    backgroundColor: '#FFFFFF',
    textStyle: { color: '#2C2C2C' },
    borderRadius: 12,
    borderWidth: 0,
    padding: [3, 8],
    extraCssText: 'box-shadow: 0px 6px 6px rgba(153,153,153,0.08);',
    axisPointer: { lineStyle: { type: 'dashed', width: 1, color: 'rgba(255,255,255,0.2)' } },
    formatter: withGiven(tipOfMonth, { what: '奶量', unit: 'mL' }),
  },
  grid: { left: '3%', right: '5%', bottom: '3%', top: '15%', containLabel: true },
  xAxis: {
    type: 'category',
    data: months.map((_, month) => `${month + 1}月`),
    boundaryGap: false,
    axisLabel: { ...label, interval: 0, ...(isNarrow && { fontSize: 9 }) },
    axisTick: hidden,
    axisLine: hidden,
    splitLine: hidden,
  },
  yAxis: {
    type: 'value',
    name: 'mL',
    nameGap: 10,
    nameTextStyle: { color: GREY, align: 'left', padding: [0, 0, 0, -30] },
    axisLine: { show: true, lineStyle: { color: '#D8D8D8', width: 0.5 } },
    axisLabel: label,
    axisTick: hidden,
    splitLine: { lineStyle: { color: '#D8D8D8', width: 0.2 } },
  },
  series: [
    {
      type: 'line',
      smooth: true,
      symbol: 'none',
      data: months,
      areaStyle: fadingArea('251, 125, 91', 0.6),
    },
  ],
})

export interface MonthlyChartProps {
  /** By default the current year. */
  year?: number
  /**
   * Outer height of the box, its padding included.
   */
  height?: number
}

interface Props extends Required<MonthlyChartProps> {
  /**
   * Has to give the sums January first, since they carry no month of their own.
   */
  ask: (year: number) => Promise<RequestResult<number[]>>
}

/** A chart of the milk in each month of a year, in millilitres. */
export function MonthlyChart({ ask, year, height }: Props) {
  // The year is also handed to useLoad beside the function that uses it.
  const { data: months, state } = useLoad(() => ask(year), year)
  const width = usePageWidth()
  // Undefined until months arrive. Twelve zeros count as no data and show the note instead of a
  // flat line.
  const hasMilk = months?.some((amount) => amount > 0)
  // Without milk the Pressable is disabled and leaves taps to the page. The chart is 10 lower than
  // the box, for the padding of 5 above and below: 180 leaves 170.
  return (
    // Takes the taps on a chart, which would turn the page otherwise.
    <Pressable
      accessible={false}
      tabIndex={-1}
      disabled={!hasMilk}
      style={[styles.box, { width: width - 50, height }]}
    >
      {months && hasMilk ? (
        <Echarts option={optionOf(months, width < 380)} height={height - 10} />
      ) : (
        <FontText style={styles.note}>{state === 'loading' ? '加载中...' : '暂无数据'}</FontText>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  box: {
    alignSelf: 'center',
    justifyContent: 'center',
    paddingVertical: 5,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.35)',
  },
  note: { fontSize: 14, color: GREY, textAlign: 'center' },
})
