import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/**
 * The name or password of a Wi-Fi. Unicode's isolating characters keep it behind its label in every writing direction.
 */
export function WifiDetail({ label, value }: { label: string; value: string }) {
  const styles = sheet.useDynamicStyle()
  return (
    <FontText numberOfLines={3} style={styles.line}>
      {`${label}: `}
      <FontText style={styles.value}>{`\u2068${value}\u2069`}</FontText>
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
