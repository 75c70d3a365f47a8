/*
 * Draws two cards of equal width from figures that the caller has worked out. Both come from one
 * helper and differ in icon, label, value and position. `StaggerRevealItem` animates them in turn,
 * and a new `generation` plays the animation again for both.
 */
import { View } from 'react-native'
import { Picture, type PictureProps } from '@/components/pictures/Picture'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { formatFeedVolume } from '../charts/feeding'
import { StaggerRevealItem } from '../components/StaggerRevealItem'

interface Props {
  /** Undefined until the records have loaded. */
  totalVolume?: number
  /**
   * Independent of the total: each card shows `--` for as long as its own figure is undefined.
   */
  dailyAverage?: number
  generation?: number
}

/** Two cards: how much a baby drank in total, and on average per day. */
export function FeedStatsCards({ totalVolume, dailyAverage, generation }: Props) {
  const styles = sheet.useDynamicStyle()
  // Called as a function and not used as a component: a component defined in here would be a new
  // type on each render, so its cards would be mounted anew and their animation would restart. The
  // index sets the delay, 0 ms for the first card and 90 ms for the second. A value of 0 is a real
  // figure and is formatted, not replaced by `--`.
  const card = (index: number, icon: PictureProps['source'], label: TextKey, value?: number) => (
    <StaggerRevealItem index={index} generation={generation} style={styles.card}>
      <View style={styles.head}>
        <Picture source={icon} style={styles.icon} />
        <FontText numberOfLines={1} style={styles.text}>
          {translate(label)}
        </FontText>
      </View>
      <View style={styles.value}>
        <FontText fontFamily="MSD" numberOfLines={1} style={styles.number}>
          {value === undefined ? '--' : formatFeedVolume(value)}
        </FontText>
        <FontText style={styles.unit}>ml</FontText>
      </View>
    </StaggerRevealItem>
  )
  return (
    <View style={styles.row}>
      {card(0, require('@/assets/images/smartFeeding/day.png'), '喂养总量', totalVolume)}
      {card(1, require('@/assets/images/smartFeeding/time.png'), '日均摄入', dailyAverage)}
    </View>
  )
}

/**
 * `flex: 1` with `minWidth: 0` keeps the cards equally wide whatever their texts. `flexShrink`
 * makes a long number give way, so that the unit behind it stays visible.
 */
const sheet = QStyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.gap },
  card: {
    flex: 1,
    minWidth: 0,
    padding: 16,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 18, height: 18, tintColor: TINT_COLOR },
  value: { flexDirection: 'row', alignItems: 'baseline', gap: 4, marginTop: 4 },
  number: {
    flexShrink: 1,
    fontSize: 26,
    lineHeight: 34,
    fontWeight: '600',
    color: new QDynamicValue('#1F1F1F', DynamicColors.titleTextColor.dark),
  },
  unit: { fontSize: 14, lineHeight: 20, color: tavemiTheme.DARK_GARY_COLOR },
  text: { fontSize: 13, lineHeight: 18, color: tavemiTheme.DARK_GARY_COLOR },
})
