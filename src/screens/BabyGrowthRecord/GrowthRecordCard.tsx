/*
 * Draws one growth record as a card with two separate buttons: the upper one shows the date, day
 * count and three figures, the lower one shows or requests the AI analysis. The card keeps no
 * state of its own. It looks up its text in `analyses` by the record's id, and that entry alone
 * decides what the lower button shows: undefined gives the prompt, an empty string the thinking
 * dots, other text the analysis. The parent moves a card from one step to the next by changing the
 * entry.
 */
import { observer } from 'mobx-react'
import { TouchableOpacity, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { State, spring } from '@/components/babies/AiAnalysisCard'
import { AiSpark } from '@/components/babies/AiSpark'
import { AiThinkingDots } from '@/components/babies/AiThinkingDots'
import type { SpokenAction } from '@/components/rows/SwipeAction'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { formatDayCount, formatDecimalValue, formatMeasureDateLabel } from '@/services/babies/growth'
import type { GrowthRecord } from '@/services/rest/babies'
import { BROWN_TEXT, onCardColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import type { Analyses } from './useGrowthRecords'

interface Props {
  record: GrowthRecord
  birthday?: string
  analyses: Analyses
  /** The row's swipe action, for screen readers. */
  spoken: SpokenAction
  onPress: () => void
  /**
   * Can run only while `analyses` has no entry for this record. The button stays enabled until an
   * entry exists, even an empty one, so a handler that doesn't set it at once can be called twice.
   */
  onAnalyse: () => void
}

/** One measurement, with an AI analysis if somebody asks for it. */
export const GrowthRecordCard = observer(function GrowthRecordCard(props: Props) {
  const { record, birthday, analyses } = props
  const styles = sheet.useDynamicStyle()
  const { id, measureDate = '', height, weight, headCircumference } = record
  // May be empty. The `!!day` below keeps an empty string from landing directly in the View, since
  // React Native allows text only inside a Text.
  const day = formatDayCount(birthday, measureDate)
  // A plain function called during render, not a component, so it must not use hooks. The unit is
  // drawn even where the record has no value.
  const figure = (label: TextKey, value: number | undefined, unit: string) => (
    <View style={styles.figure}>
      <FontText numberOfLines={1} style={styles.small}>
        {translate(label)}
      </FontText>
      <View style={styles.value}>
        <FontText fontFamily="MSD" numberOfLines={1} style={styles.number}>
          {formatDecimalValue(value)}
        </FontText>
        <FontText style={styles.small}>{unit}</FontText>
      </View>
    </View>
  )
  // The two touchables are siblings, so a tap on the analysis doesn't also call `props.onPress`.
  // `spoken` is spread before `onPress`, so the card's own handler wins if both are given. The
  // layout spring animates the card's growth when a longer text arrives.
  return (
    <Animated.View layout={spring} style={styles.card}>
      <TouchableOpacity
        accessibilityRole="button"
        activeOpacity={0.8}
        {...testID(`RECORD_${id}`)}
        {...props.spoken}
        onPress={props.onPress}
      >
        <View style={styles.head}>
          <FontText style={styles.date}>{measureDate && formatMeasureDateLabel(measureDate)}</FontText>
          {!!day && <FontText style={styles.day}>{day}</FontText>}
        </View>
        <View style={styles.figures}>
          {figure('身高', height, 'cm')}
          {figure('体重', weight, 'kg')}
          {figure('头围', headCircumference, 'cm')}
        </View>
      </TouchableOpacity>
      <GrowthRecordAiCard text={analyses.get(id)} onPress={props.onAnalyse} />
    </Animated.View>
  )
})

/** The AI analysis of a measurement. `text` is undefined until a tap requests it, and empty until it comes. */
function GrowthRecordAiCard({ text, onPress }: { text?: string; onPress: () => void }) {
  const styles = sheet.useDynamicStyle()
  // The `key` differs for each step ('none', 'thinking', then the text itself), so React mounts a
  // new `State` instead of updating the old one. `isFirst` is true just for the prompt, because an
  // empty text takes the other branch.
  return (
    <TouchableOpacity
      accessibilityRole="button"
      disabled={text !== undefined}
      style={styles.ai}
      onPress={onPress}
    >
      {text === '' ? (
        <State key="thinking">
          <AiThinkingDots />
        </State>
      ) : (
        <State key={text ?? 'none'} delay={100} isFirst={!text}>
          <View style={styles.analysis}>
            <AiSpark />
            <FontText style={styles.text}>{text ?? translate('点击自动生成AI分析')}</FontText>
          </View>
        </State>
      )}
    </TouchableOpacity>
  )
}

/**
 * `flex: 1` with `minWidth: 0` keeps the three figures equally wide, however long a number is.
 */
const sheet = QStyleSheet.create({
  card: {
    padding: 14,
    gap: 12,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 10 },
  date: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: DynamicColors.titleTextColor },
  day: {
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 11,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 18,
    color: DynamicColors.subTitleTextColor,
    backgroundColor: onCardColour,
  },
  figures: { flexDirection: 'row', gap: 8 },
  figure: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    paddingVertical: 8,
    paddingHorizontal: 4,
    borderRadius: 12,
    backgroundColor: new QDynamicValue('#FBF8F6', '#2E2A28'),
  },
  value: { flexDirection: 'row', alignItems: 'baseline', gap: 2 },
  number: { flexShrink: 1, fontSize: 22, lineHeight: 30, color: BROWN_TEXT },
  small: { fontSize: 12, lineHeight: 17, color: DynamicColors.subTitleTextColor },
  ai: {
    minHeight: 44,
    justifyContent: 'center',
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#FFF3EB', '#3A2A20'),
  },
  analysis: { flexDirection: 'row', gap: 8 },
  text: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 20, color: BROWN_TEXT },
})
