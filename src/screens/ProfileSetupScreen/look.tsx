/*
 * Gives the wizard's pages a common look: a palette, the padding of the content and footer, and
 * the footer's button. The colours are fixed values, which fits a wizard that forces light mode.
 */
import { StyleSheet, TouchableOpacity } from 'react-native'
import { FontText } from '@/theme/FontText'

/** The wizard's colours, the same in light and dark mode. */
export const colours = {
  page: '#F7F8FA',
  accent: '#FF8A45',
  paleAccent: '#FFD9C0',
  text: '#2C2C2C',
  grey: '#6F7074',
}

export function FooterButton(props: {
  text: string
  pale?: boolean
  disabled?: boolean
  onPress: () => void
}) {
  const { text, pale, disabled, onPress } = props
  return (
    <TouchableOpacity
      accessibilityRole="button"
      disabled={disabled}
      style={[styles.button, pale && styles.pale, disabled && { opacity: 0.5 }]}
      onPress={onPress}
    >
      <FontText style={[styles.buttonText, pale && { color: '#C25A1B' }]}>{text}</FontText>
    </TouchableOpacity>
  )
}

/**
 * `pale` comes after `button` in the style list and overrides its flex and background. Next to a
 * normal button it gets half as much width: 312 points are shared as 208 and 104.
 */
export const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24 },
  footer: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  button: {
    flex: 1,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.accent,
  },
  pale: { flex: 0.5, backgroundColor: colours.paleAccent },
  buttonText: { fontSize: 17, lineHeight: 24, fontWeight: '500', color: '#fff' },
})
