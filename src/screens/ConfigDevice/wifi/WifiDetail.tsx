import type { StyleProp, TextStyle } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  /** Ends with a colon. */
  label: string
  value: string
  valueStyle?: StyleProp<TextStyle>
}

/**
 * The name or password of a Wi-Fi. Unicode's isolating characters keep it behind its label in every writing direction.
 */
export function WifiDetail({ label, value, valueStyle }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <FontText numberOfLines={3} style={styles.line}>
      {label}
      <FontText style={[styles.value, valueStyle]}>{`\u2068${value}\u2069`}</FontText>
    </FontText>
  )
}

const sheet = QStyleSheet.create({
  line: {
    flex: 1,
    minWidth: 0,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'left',
    color: DynamicColors.subTitleTextColor,
  },
  value: { color: DynamicColors.titleTextColor },
})
