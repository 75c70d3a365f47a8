/*
 * Shows two cards side by side from one overview: the current value, and this month's growth with
 * a note on last month and a trend. Both cards use the same `figure` helper, so loading, missing
 * and present values are treated alike. Nothing is loaded here; the caller passes the overview and
 * says whether it is still on its way.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { GrowthOverview } from '@/services/rest/babies'
import { BROWN_TEXT } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { warm } from './GrowthStageCard'

/** "5.0", "0.35"; "--" without a value. */
function formatFigure(value?: number | null) {
  // `== null` catches undefined as well, and the second test catches NaN and infinities. Zero is a
  // real value and gives `0.0`.
  if (value == null || !Number.isFinite(value)) return '--'
  // Fractions keep all their digits, without rounding: 3.456 stays `3.456`.
  return Number.isInteger(value) ? value.toFixed(1) : String(value)
}

/**
 * The `undefined` in the type makes users of the table check the lookup: an unknown or missing
 * trend finds no entry, and its line is left out.
 */
const TRENDS: Record<string, [sign: string, text: TextKey] | undefined> = {
  steady: ['↗', '稳步增长'],
  fast: ['↑', '快速增长'],
  slow: ['→', '增长缓慢'],
}

interface Props {
  /** Null for a baby that was never measured. */
  overview?: GrowthOverview | null
  /** Keeps the cards' height, with empty figures. */
  isLoading: boolean
  /** Key of the heading over the current value. */
  label: TextKey
  unit: string
}

/** A baby's current weight, height or head size, and its growth this month. */
export function GrowthFigures({ overview, isLoading, label: current, unit }: Props) {
  const styles = sheet.useDynamicStyle()
  const colors = warm.useDynamicValue()
  const trend = TRENDS[overview?.growthTrend ?? '']
  // While loading, a no-break space holds the line's height. The unit depends on `overview`: a
  // baby without one gets `--` with no unit after it.
  const figure = (label: TextKey, value: number | undefined, isCurrent: boolean, more?: ReactNode) => (
    <>
      <FontText style={styles.small}>{translate(label)}</FontText>
      <View style={styles.value}>
        <FontText fontFamily="MSD" numberOfLines={1} style={[styles.number, isCurrent && styles.current]}>
          {isLoading ? '\u00a0' : formatFigure(value)}
        </FontText>
        {overview && <FontText style={styles.small}>{unit}</FontText>}
      </View>
      {more}
    </>
  )
  // In the note, the space before the unit becomes a no-break space, so that `0.4 kg` isn't split
  // at a line's end.
  return (
    <View style={styles.row}>
      <LinearGradient colors={colors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.card}>
        {figure(current, overview?.currentValue, true)}
      </LinearGradient>
      <View style={[styles.card, styles.plain]}>
        {figure(
          '本月增长',
          overview?.monthGrowth,
          false,
          overview && (
            <FontText style={styles.note}>
              {translate('相比上月增长 {{value}} {{unit}}', {
                value: formatFigure(overview.lastMonthGrowth),
                unit,
              }).replace(` ${unit}`, `\u00a0${unit}`)}
            </FontText>
          ),
        )}
        {trend && (
          <FontText style={styles.trend}>
            {trend[0]} {translate(trend[1])}
          </FontText>
        )}
      </View>
    </View>
  )
}

/**
 * `flex: 1` with `minWidth: 0` keeps both cards equally wide whatever they contain. The number may
 * shrink, so a long one is cut short and the unit keeps its place.
 */
const sheet = QStyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.gap },
  card: { flex: 1, minWidth: 0, padding: 16, borderRadius: spacing.corner },
  plain: { backgroundColor: DynamicColors.cardBackgroundColor },
  value: { flexDirection: 'row', alignItems: 'baseline', gap: 4, marginTop: 4 },
  number: { flexShrink: 1, fontSize: 26, lineHeight: 34, color: TINT_COLOR },
  current: { color: BROWN_TEXT },
  small: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  note: { fontSize: 12, lineHeight: 17, color: DynamicColors.subTitleTextColor },
  trend: { marginTop: 2, fontSize: 12, lineHeight: 17, color: TINT_COLOR },
})
