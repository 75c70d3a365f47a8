/*
 * Shows a centred line of tinted text that can be tapped and has the role of a link for screen
 * readers. It stays at least 44 high, though the text itself takes 21.
 */
import { TouchableOpacity } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

export const TextLink = ({ text, onPress }: { text: string; onPress: () => void }) => {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="link" style={styles.line} onPress={onPress}>
      <FontText style={styles.text}>{text}</FontText>
    </TouchableOpacity>
  )
}

const sheet = QStyleSheet.create({
  line: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 15, lineHeight: 21, textAlign: 'center', color: DynamicColors.tintColor },
})
