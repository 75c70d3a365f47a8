import { View } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Marks the row of a list that counts now. */
export const CurrentDot = () => <View style={sheet.useDynamicStyle().dot} />

const sheet = QStyleSheet.create({
  dot: { width: 15, height: 15, borderRadius: 7.5, backgroundColor: DynamicColors.tintColor },
})
