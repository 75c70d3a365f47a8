import { View } from 'react-native'
import { formatNumber, MILLILITRES } from '@/config/i18n/formatNumber'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { StaggerRevealItem } from '../components/StaggerRevealItem'

interface Props {
  /** Undefined until the records have loaded. */
  totalVolume?: number
  dailyAverage?: number
  generation?: number
}

/** Two cards: how much a baby drank in total, and on average per day. */
export function FeedStatsCards({ totalVolume, dailyAverage, generation }: Props) {
  const styles = sheet.useDynamicStyle()
  const card = (index: number, label: TextKey, value?: number) => (
    <StaggerRevealItem index={index} generation={generation} style={styles.card}>
      <FontText numberOfLines={1} style={styles.text}>
        {translate(label)}
      </FontText>
      <View style={styles.value}>
        <FontText fontFamily="MSD" numberOfLines={1} style={styles.number}>
          {value === undefined ? '--' : formatNumber(value)}
        </FontText>
        <FontText style={styles.text}>{MILLILITRES}</FontText>
      </View>
    </StaggerRevealItem>
  )
  return (
    <View style={styles.row}>
      {card(0, '喂养总量', totalVolume)}
      {card(1, '日均摄入', dailyAverage)}
    </View>
  )
}

const sheet = QStyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.gap },
  card: {
    flex: 1,
    minWidth: 0,
    padding: 16,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  value: { flexDirection: 'row', alignItems: 'baseline', gap: 4, marginTop: 4 },
  number: { flexShrink: 1, fontSize: 26, lineHeight: 34, color: DynamicColors.titleTextColor },
  text: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
})
