/*
 * Draws a banner with the given stage over a warm gradient, or nothing at all, children included,
 * when the stage is empty.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { BROWN_TEXT } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

/** The baby's age today; `children` go into the top right corner. */
export function GrowthStageCard({ stage, children }: { stage: string; children: ReactNode }) {
  const styles = sheet.useDynamicStyle()
  // `warm` is declared further down, which works because it is read only when the component
  // renders, after the module has loaded.
  const colors = warm.useDynamicValue()
  // Must stay below the hooks: the stage can change between empty and filled, and React needs the
  // same hooks in each render.
  if (!stage) return null
  return (
    <LinearGradient colors={colors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.card}>
      <FontText style={styles.label}>{translate('当前成长阶段')}</FontText>
      <FontText style={styles.stage}>{stage}</FontText>
      <View style={styles.corner}>{children}</View>
    </LinearGradient>
  )
}

/** Gradient from left to right. */
export const warm = new QDynamicValue<[string, string]>(['#FFE9DA', '#FFF8F3'], ['#4A3224', '#33271F'])

/**
 * The corner repeats the card's paddings, 14 and 18, because an absolute position ignores them.
 */
const sheet = QStyleSheet.create({
  card: {
    marginBottom: spacing.gap,
    paddingVertical: 14,
    paddingHorizontal: 18,
    borderRadius: spacing.corner,
  },
  corner: { position: 'absolute', top: 14, right: 18 },
  label: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  stage: {
    marginTop: 2,
    fontSize: 24,
    lineHeight: 32,
    fontWeight: '700',
    color: BROWN_TEXT,
  },
})
