import { observer } from 'mobx-react'
import { View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

const THERMOMETER = 'M14 14.5V5a2.5 2.5 0 0 0-5 0v9.5a4.5 4.5 0 1 0 5 0zM11.5 9v8'
const DROP = 'M12 3.5s6 6.2 6 10.5a6 6 0 0 1-12 0c0-4.3 6-10.5 6-10.5z'

/** The current weather at the chosen place. */
export const WeatherNowPanel = observer(function WeatherNowPanel() {
  const { temperature, humidity, pm25 } = useStore().weather.data
  const styles = sheet.useDynamicStyle()
  const color = DynamicColors.subTitleTextColor.useDynamicValue()
  const icon = (path: string) => (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none" stroke={color} strokeLinecap="round">
      <Path d={path} strokeWidth={1.6} strokeLinejoin="round" />
    </Svg>
  )
  return (
    <View style={styles.panel}>
      <View style={styles.cell}>
        {icon(THERMOMETER)}
        <FontText style={styles.value}>{temperature ?? '-'}℃</FontText>
      </View>
      <View style={styles.cell}>
        {icon(DROP)}
        <FontText style={styles.value}>{humidity ?? '-'}%</FontText>
      </View>
      {!!pm25 && (
        <View style={styles.cell}>
          <FontText style={styles.name}>PM2.5</FontText>
          <FontText style={styles.value}>{pm25}</FontText>
        </View>
      )}
    </View>
  )
})

const sheet = QStyleSheet.create({
  panel: { flexDirection: 'row', paddingVertical: 14 },
  cell: { flex: 1, alignItems: 'center', gap: 4 },
  name: { fontSize: 13, lineHeight: 24, color: DynamicColors.subTitleTextColor },
  value: { fontSize: 16, lineHeight: 24, color: DynamicColors.tintColor },
})
