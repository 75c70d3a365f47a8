/*
 * Lays out an icon and a text in a row, both in the tint colour, with the icon at a fixed size of
 * 20.
 */
import { View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { Mark } from './Mark'

/** A piece of advice beside its icon. */
export function TipLine({ mark, text }: { mark: 'info' | 'alert'; text: string }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.line}>
      <Mark name={mark} size={20} color={DynamicColors.tintColor.useDynamicValue()} />
      <FontText style={styles.text}>{text}</FontText>
    </View>
  )
}

/**
 * Flex with a minimum width of 0 lets long advice wrap in the remaining width.
 */
const sheet = QStyleSheet.create({
  line: { flexDirection: 'row', gap: 8 },
  text: { flex: 1, minWidth: 0, fontSize: 14, lineHeight: 20, color: DynamicColors.tintColor },
})
