/*
 * Draws a menu's rows and the cards that hold them, with colours taken from the `look` that the
 * caller hands in.
 */
import type { ReactNode } from 'react'
import { Screen } from '../names.ts'
import type { MenuLook } from './look.ts'

const { Pressable, StyleSheet, Text, View } = Screen

interface RowProps {
  look: MenuLook
  label: string
  value?: string
  colour?: string
  onPress: () => void
}

/**
 * With a value, the spoken label joins both, such as "Room: Kitchen". `testID` is the label as
 * shown, so it changes with the language.
 */
export const Row = ({ look, label, value, colour = look.text, onPress }: RowProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={value ? `${label}: ${value}` : label}
    testID={label}
    onPress={onPress}
    style={({ pressed }) => [styles.row, { opacity: pressed ? 0.6 : 1 }]}
  >
    <Text style={[styles.label, { color: colour }]}>{label}</Text>
    <Text numberOfLines={1} style={[styles.value, { color: look.soft }]}>
      {value}
    </Text>
  </Pressable>
)

export const Card = ({ look, children }: { look: MenuLook; children: ReactNode }) => (
  <View style={[styles.card, { backgroundColor: look.surface }]}>{children}</View>
)

/**
 * `flex: 1` with `minWidth: 0` lets a long value shrink to its single line.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, marginBottom: 12 },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, gap: 12 },
  label: { fontSize: 16, lineHeight: 24 },
  value: { flex: 1, minWidth: 0, textAlign: 'right', fontSize: 15, lineHeight: 22 },
})
