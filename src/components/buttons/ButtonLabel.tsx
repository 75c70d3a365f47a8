/*
 * Lays out an icon and a text in a row and gives both the same colour, chosen to stand out from
 * the button's background.
 */
import { View } from 'react-native'
import type { DrawingName } from '@/components/icons/drawings'
import { Drawing } from '@/components/pictures/SvgIcon'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  icon: DrawingName
  text: string
  /** The button is outlined instead of filled. */
  primary?: boolean
}

/** The label of a `QButton` with a picture before its text. */
export function ButtonLabel({ icon, text, primary }: Props) {
  const styles = sheet.useDynamicStyle()
  const { tintColor, normalBackgroundColor } = DynamicColors
  // The colour is chosen before the hook is called, so one hook runs whichever way `primary` is
  // set.
  const color = (primary ? tintColor : normalBackgroundColor).useDynamicValue()
  return (
    <View style={styles.label}>
      <Drawing name={icon} width={18} height={18} fill={color} />
      <FontText style={[styles.text, { color }]}>{text}</FontText>
    </View>
  )
}

/**
 * `flexShrink` lets a long text wrap beside the icon.
 */
const sheet = QStyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 20 },
})
