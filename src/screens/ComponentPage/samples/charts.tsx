import { useState } from 'react'
import { View } from 'react-native'
import { Echarts } from '@/components/Echarts'
import { DynamicColors } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

export const title = 'Chart'

const MILK = [120, 150, 90, 180, 160, 210, 140]

function millilitres(value: number) {
  'show source'
  return `${value} ml`
}

export function Sample() {
  const [pressed, setPressed] = useState(5)
  const color = DynamicColors.subTitleTextColor.useDynamicValue()
  const axisLabel = { color, fontSize: 11 }
  const splitLine = { lineStyle: { color: DynamicColors.borderBottomColor.useDynamicValue() } }
  return (
    <View style={{ marginHorizontal: -8 }}>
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
    </View>
  )
}
