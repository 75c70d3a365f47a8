/*
 * Lays out the stages below each other, from the birth down to the newest, with a rail of dots and
 * dashed lines at the left. Before a stage whose age label is new, it puts an extra step with that
 * label. Selection comes from outside: a press or swipe only calls the handlers, and the caller
 * passes a new `selectedId`. In export mode the handlers are ignored, so the picture has no
 * controls.
 */
import { Fragment, type ReactNode } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { type SpokenAction, SwipeAction } from '@/components/rows/SwipeAction'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { FormulaArchiveRecord } from '@/services/rest/formula'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { FormulaStageCard, nameOf } from './FormulaStageCard'

interface Props {
  /** The oldest first. */
  items: FormulaArchiveRecord[]
  /** By default the last one. */
  selectedId?: FormulaArchiveRecord['id']
  onItemPress?: (item: FormulaArchiveRecord) => void
  /**
   * If given, each card can be swiped to edit it. Without it the cards are drawn without the swipe
   * wrapper.
   */
  onItemEdit?: (item: FormulaArchiveRecord) => void
  onAddPress?: () => void
  /** Drawn for the saved picture, without buttons. */
  exportMode?: boolean
}

/** Timeline of the formulas that a baby has had since its birth. */
export function FormulaStageTimeline({ items, selectedId = items.at(-1)?.id, exportMode, ...on }: Props) {
  const styles = sheet.useDynamicStyle()
  // Chooses one of three forms: a bare card for the picture, a pressable one, or a pressable one
  // inside a swipe action.
  const card = (item: FormulaArchiveRecord) => {
    const isActive = item.id === selectedId
    if (exportMode) return <FormulaStageCard item={item} isActive={isActive} />
    // A function and not an element, because `SwipeAction` calls it with the action for screen
    // readers, which belongs on the pressable card itself.
    const pressable = (spoken?: SpokenAction) => (
      <FormulaStageCard item={item} isActive={isActive} onPress={on.onItemPress} spoken={spoken} />
    )
    return on.onItemEdit ? (
      <SwipeAction
        text={translate('编辑')}
        name={nameOf(item)}
        color={TINT_COLOR}
        onPress={() => on.onItemEdit?.(item)}
      >
        {pressable}
      </SwipeAction>
    ) : (
      pressable()
    )
  }
  // Compares with the item directly before, so the order of `items` matters. Labels A, A, B give
  // one ring, before the third stage. The first stage never gets one, which also keeps `index - 1`
  // within the list, and neither does a stage without a label.
  const isMilestone = ({ babyAgeLabel }: FormulaArchiveRecord, index: number) =>
    index > 0 && !!babyAgeLabel && babyAgeLabel !== items[index - 1].babyAgeLabel
  // The birth step has a line below it only if a stage follows. A ring never needs `isLast`, since
  // its own stage always comes next.
  return (
    <View style={styles.card}>
      <Step dot="start" isLast={!items.length}>
        <FontText style={styles.birth}>{translate('宝宝出生啦')}</FontText>
      </Step>
      {items.map((item, index) => (
        <Fragment key={item.id}>
          {isMilestone(item, index) && (
            <Step dot="ring">
              <FontText fontFamily="SHM" style={styles.milestone}>
                {item.babyAgeLabel}
              </FontText>
            </Step>
          )}
          <Step dot={item.id === selectedId ? 'active' : 'other'} isLast={index === items.length - 1}>
            {card(item)}
          </Step>
        </Fragment>
      ))}
      {!exportMode && on.onAddPress && (
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('ADD_FORMULA')}
          accessibilityLabel={translate('添加奶粉档案信息')}
          style={styles.add}
          onPress={on.onAddPress}
        >
          <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
        </TouchableOpacity>
      )}
    </View>
  )
}

interface StepProps {
  /**
   * Also the name of the style for the dot, so each value needs an entry of the same name in the
   * sheet.
   */
  dot: 'start' | 'ring' | 'active' | 'other'
  isLast?: boolean
  children: ReactNode
}

/** A point of the timeline, with a dashed line to the next one. */
function Step({ dot, isLast, children }: StepProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.step}>
      <View style={styles.rail}>
        <View style={[styles.dot, styles[dot]]} />
        {!isLast && (
          // React Native only draws dashed borders around a whole box: all but its left side is cut off.
          <View style={styles.connector}>
            <View style={styles.dashes} />
          </View>
        )}
      </View>
      <View style={[styles.content, !isLast && styles.apart]}>{children}</View>
    </View>
  )
}

/**
 * Has to be defined before the sheet, which reads it as soon as the module loads.
 */
const grey = new QDynamicValue('#B8B8BC', '#77777A')
/**
 * The line keeps the same distance to both dots: it starts 3 below its own, and reaches 4 into the
 * next step, whose dot begins at 7, so 3 remain there too. Changing one of these margins or the
 * rail's padding makes it uneven. The connector shows 1 of the 3 units of `dashes`, which is just
 * the left border. `add` is placed absolutely in the top right corner, beside the birth step,
 * although it is rendered last.
 */
const sheet = QStyleSheet.create({
  card: {
    padding: 12,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  step: { flexDirection: 'row', gap: 8 },
  rail: { width: 10, alignItems: 'center', paddingTop: 7 },
  dot: { width: 10, height: 10, borderRadius: 5, borderWidth: 2 },
  birth: { fontSize: 14, lineHeight: 24, color: DynamicColors.subTitleTextColor },
  start: { borderColor: grey, backgroundColor: grey },
  ring: { borderColor: TINT_COLOR },
  active: { borderColor: TINT_COLOR, backgroundColor: TINT_COLOR },
  other: { borderColor: grey },
  connector: { flex: 1, width: 1, marginTop: 3, marginBottom: -4, overflow: 'hidden' },
  dashes: { flex: 1, width: 3, borderWidth: 1, borderStyle: 'dashed', borderColor: grey },
  content: { flex: 1, minWidth: 0 },
  apart: { paddingBottom: 14 },
  milestone: { fontSize: 15, lineHeight: 24, color: DynamicColors.titleTextColor },
  add: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
  plus: { width: 22, height: 22, tintColor: TINT_COLOR },
})
