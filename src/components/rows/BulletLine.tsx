/*
 * Draws a small dot beside a text that takes the remaining width, so wrapped lines stay clear of
 * the dot.
 */
import type { ReactNode } from 'react'
import { Text, View } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** An entry of a bulleted list. */
export function BulletLine({ children }: { children?: ReactNode }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.line}>
      <Text style={styles.dot}>●</Text>
      <Text style={styles.text}>{children}</Text>
    </View>
  )
}

/**
 * Dot and text share the line height 22, which keeps the dot level with the first line.
 */
const sheet = QStyleSheet.create({
  line: { flexDirection: 'row', gap: 8 },
  dot: { fontSize: 8, lineHeight: 22, color: DynamicColors.titleTextColor },
  text: { flex: 1, fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
})
