/*
 * Draws a formula stage as a card with a progress bar between its name and its dates. The caller
 * decides whether it is selected and whether it can be pressed. Without `onPress` it is a plain
 * picture of the stage, as the export needs it.
 */
import { Pressable, View } from 'react-native'
import type { SpokenAction } from '@/components/rows/SwipeAction'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { FormulaArchiveRecord } from '@/services/rest/formula'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'

interface Props {
  item: FormulaArchiveRecord
  /** The page shows the figures of this formula. */
  isActive: boolean
  /**
   * If missing, the card is disabled and has neither a button role nor a test id. The export copy
   * is mounted together with the page, so the ids of the cards don't occur twice.
   */
  onPress?: (item: FormulaArchiveRecord) => void
  /** The row's swipe action, for screen readers. */
  spoken?: SpokenAction
}

/**
 * The type is preferred, and the name fills in if the type is missing or empty. Type "A" with name
 * "B" and stage 2 gives "A 2段", and without the type it is "B 2段". The timeline uses it too, to
 * name the swipe action.
 */
export const nameOf = ({ formulaType, formulaName = '', formulaStage: stage }: FormulaArchiveRecord) =>
  translate('{{name}} {{stage}}段', { name: formulaType || formulaName, stage })

/** One formula: its name, its period, and how much of that has passed. */
export function FormulaStageCard({ item, isActive, onPress, spoken }: Props) {
  const styles = sheet.useDynamicStyle()
  // Kept from 0 to 100, since it becomes a width in percent: 130 gives 100, -5 gives 0, and a
  // missing value gives 0.
  const progress = Math.min(100, Math.max(0, item.progressPercent ?? 0))
  return (
    <Pressable
      accessibilityRole={onPress && 'button'}
      aria-selected={isActive}
      {...(onPress && testID(`STAGE_${item.id}`))}
      {...spoken}
      disabled={!onPress}
      style={[styles.card, isActive && styles.active]}
      onPress={() => onPress?.(item)}
    >
      <View style={styles.line}>
        <FontText
          fontFamily={isActive ? 'SHM' : 'SHN'}
          numberOfLines={1}
          style={[styles.title, isActive && styles.activeTitle]}
        >
          {nameOf(item)}
        </FontText>
        {isActive && <FontText style={styles.date}>{translate('升段时间')}</FontText>}
      </View>
      <View style={styles.bar}>
        <View style={[styles.done, isActive && styles.activeDone, { width: `${progress}%` }]} />
      </View>
      <View style={styles.line}>
        <FontText style={styles.date}>{item.startDateLabel}</FontText>
        {isActive && (
          <FontText fontFamily="SHM" numberOfLines={1} style={[styles.date, styles.today]}>
            {translate('{{date}} (至今)', { date: item.currentDateLabel })}
          </FontText>
        )}
        <FontText style={styles.date}>{item.endDateLabel}</FontText>
      </View>
    </Pressable>
  )
}

/**
 * An unselected card has a border in its own background colour. The border's width is therefore
 * always reserved, and selecting a card doesn't shift its content. `today` may shrink, so that a
 * long text in the middle is cut before the dates beside it.
 */
const sheet = QStyleSheet.create({
  card: {
    gap: 8,
    padding: 10,
    borderWidth: 1,
    borderRadius: 14,
    borderColor: new QDynamicValue('#F6F6F7', '#2E2E30'),
    backgroundColor: new QDynamicValue('#F6F6F7', '#2E2E30'),
  },
  active: {
    borderColor: new QDynamicValue('#FFD3BA', '#6B4226'),
    backgroundColor: new QDynamicValue('#FFF6F0', '#3A2A20'),
  },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  title: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 22, color: tavemiTheme.DARK_GARY_COLOR },
  activeTitle: { color: DynamicColors.titleTextColor },
  bar: {
    height: 6,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#E6E6E8', '#48484A'),
  },
  done: { height: 6, borderRadius: 3, backgroundColor: '#B8B8BC' },
  activeDone: { backgroundColor: TINT_COLOR },
  date: { fontSize: 11, lineHeight: 16, color: DynamicColors.subTitleTextColor },
  today: { flexShrink: 1, color: new QDynamicValue('#B4501A', '#FFB27A') },
})
