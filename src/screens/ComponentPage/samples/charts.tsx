/*
 * Draws a bar chart that reacts to presses, then a `ChartCard` with data, without data, loading
 * and failed. The bar chart gets its option inline, from theme colours and the pressed index; the
 * cards supply theirs through `build`, which passes `hasTips` on to `option`.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { ChartCard } from '@/components/charts/ChartCard'
import { Echarts } from '@/components/charts/Echarts'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

export const title = 'Chart'

const MILK = [120, 150, 90, 180, 160, 210, 140]

/**
 * Hermes keeps no source for `toString()` unless a function carries this directive, which matters
 * wherever a formatter is passed on as text. It uses nothing but its argument, so that text also
 * works alone: 120 gives `120 ml`.
 */
function millilitres(value: number) {
  'show source'
  return `${value} ml`
}

/**
 * Labels and values pair up by position, so `Mo` has 120 and `So` 140; a change to `MILK` has to
 * keep seven entries.
 */
const option = (hasTips: boolean) => ({
  grid: { left: 40, right: 8, top: 16, bottom: 28 },
  tooltip: { show: hasTips, trigger: 'axis' },
  xAxis: { type: 'category', data: ['Mo', 'Di', 'Mi', 'Do', 'Fr', 'Sa', 'So'] },
  yAxis: { type: 'value' },
  series: [{ type: 'line', smooth: true, data: MILK, color: tavemiTheme.TINT_COLOR }],
})

/**
 * `milk` sets the id and `hasValidData`, not the values: the option holds the same series in each
 * case.
 */
const Card = ({ milk, state }: { milk: boolean; state: 'loading' | 'failed' | 'ready' }) => (
  <ChartCard
    id={`milk-${milk}`}
    of={{ state, load() {} }}
    height={120}
    empty={translate('暂无数据')}
    build={(hasTips) => ({ option: option(hasTips), hasValidData: milk })}
  >
    <FontText fontFamily="SHM">{translate('吸奶记录')}</FontText>
  </ChartCard>
)

export function Sample() {
  // Index 5 is `Sa` with 210, the highest bar. It starts opaque and the others at 0.4; a press
  // stores another index and so moves the highlight.
  const [pressed, setPressed] = useState(5)
  const color = DynamicColors.subTitleTextColor.useDynamicValue()
  const axisLabel = { color, fontSize: 11 }
  const splitLine = { lineStyle: { color: DynamicColors.borderBottomColor.useDynamicValue() } }
  return (
    <View style={{ marginHorizontal: -8, gap: 12 }}>
      <Echarts
        height={200}
        onPress={({ dataIndex }) => setPressed(dataIndex)}
        option={{
          grid: { left: 52, right: 8, top: 16, bottom: 28 },
          xAxis: { type: 'category', data: ['Mo', 'Di', 'Mi', 'Do', 'Fr', 'Sa', 'So'], axisLabel },
          yAxis: { type: 'value', axisLabel: { ...axisLabel, formatter: millilitres }, splitLine },
          series: [
            {
              type: 'bar',
              barWidth: 14,
              data: MILK.map((value, i) => ({
                value,
                itemStyle: {
                  borderRadius: 7,
                  color: tavemiTheme.TINT_COLOR,
                  opacity: i === pressed ? 1 : 0.4,
                },
              })),
            },
          ],
        }}
      />
      <Card milk state="ready" />
      <Card milk={false} state="ready" />
      <Card milk={false} state="loading" />
      <Card milk={false} state="failed" />
    </View>
  )
}
