/*
 * Shows the bar for choosing a period: its type, arrows to the one before or after, and a button
 * that opens the calendar. The selected type and range belong to the parent; the only state here
 * is whether the calendar is open. Arrows, calendar and the button for the current period all
 * report through onDateChange, with a mode and direction describing the move. The two exported
 * filters differ in what they put at the left of the bar.
 */
import dayjs from 'dayjs'
import { type ReactNode, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { AnimatedSegmentedControl } from '@/components/frames/AnimatedSegmentedControl'
import { Picture } from '@/components/pictures/Picture'
import { translate, translateAll } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { BabyRecord } from '@/services/rest/feeding'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { CalendarModal } from './CalendarModal'
import { type DateChangeInfo, type DateRange, type DateType, directionOf, periodOf, step } from './dateRange'
import { PeriodArrow } from './PeriodArrow'

interface DateRangeFilterProps {
  dateType: DateType
  /**
   * Its start is the anchor for the arrows, the calendar and the direction of a change.
   */
  date: DateRange
  /**
   * Only the type is reported. The range isn't adapted here, so the parent has to hand down one
   * that fits the new type.
   */
  onDateTypeChange: (type: DateType) => void
  onDateChange: (range: DateRange, info: DateChangeInfo) => void
}

/**
 * All three labels are built and the type picks one. A week from 3 to 6 March 2024 reads
 * 2024.03.03-03.06, with the year only at its start; a month reads 2024.03.
 */
const labelOf = (type: DateType, { start, end }: DateRange) =>
  [start.format('YYYY.MM.DD'), `${start.format('YYYY.MM.DD')}-${end.format('MM.DD')}`, end.format('YYYY.MM')][
    type
  ]

/** Chooses the day, week or month whose records are shown, none in the future. */
function DateRangeFilter({ left, ...props }: DateRangeFilterProps & { left: ReactNode }) {
  const { dateType, date, onDateChange } = props
  const styles = sheet.useDynamicStyle()
  const [isOpen, setOpen] = useState(false)
  const go = (by: -1 | 1) => {
    // Stepping from the start and passing the result through periodOf gives a full period again,
    // even if the current one was cut short at the present time.
    const range = periodOf(dateType, step(dateType, date.start, by))
    // The running period has begun, so it can be reached; the next one starts later, and a tap
    // towards it does nothing. On 6 March, the week from 10 March is refused.
    if (!range.start.isAfter(dayjs())) onDateChange(range, { mode: 'range', direction: by })
  }
  return (
    <View style={styles.filter}>
      <AnimatedSegmentedControl
        variant="pill"
        options={translateAll(['PERIOD_DAY', 'PERIOD_WEEK', 'PERIOD_MONTH'])}
        value={dateType}
        onChange={(index) => props.onDateTypeChange(index as DateType)}
      />
      <View style={styles.bar}>
        <View style={styles.left}>{left}</View>
        <PeriodArrow isBack onPress={() => go(-1)} />
        <PickerButton id="PERIOD" text={labelOf(dateType, date)} onPress={() => setOpen(true)} />
        <PeriodArrow onPress={() => go(1)} />
      </View>
      <CalendarModal
        dateType={dateType}
        date={date.start}
        modalVisible={isOpen}
        handleCloseDatePicker={() => setOpen(false)}
        handleConfirmDatePicker={(range) => {
          // The direction comes from comparing the new start with the one still selected, as the
          // calendar can jump any distance either way.
          onDateChange(range, { mode: 'calendar', direction: directionOf(range.start, date.start) })
          setOpen(false)
        }}
      />
    </View>
  )
}

/** Button with the current choice; a tap opens the picker. */
function PickerButton({ id, text, onPress }: { id: string; text: string; onPress: () => void }) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="button" {...testID(id)} style={styles.opener} onPress={onPress}>
      <FontText numberOfLines={1} style={styles.label}>
        {text}
      </FontText>
      <Picture source={require('@/assets/images/arrow_down.png')} style={styles.down} />
    </TouchableOpacity>
  )
}

interface FeedProps extends DateRangeFilterProps {
  /**
   * Without a baby, or with an empty name, the button shows a prompt to choose one.
   */
  selectedBaby?: BabyRecord
  onOpenBabyPicker: () => void
}

/** Filter for feedings, which also chooses the baby. */
export const FeedDateRangeFilter = ({ selectedBaby, onOpenBabyPicker, ...props }: FeedProps) => (
  <DateRangeFilter
    {...props}
    left={
      <PickerButton id="BABY" text={selectedBaby?.name || translate('选择宝宝')} onPress={onOpenBabyPicker} />
    }
  />
)

/** Filter for pumpings, with a button back to the current day, week or month. */
export function SuckDateRangeFilter(props: DateRangeFilterProps) {
  const styles = sheet.useDynamicStyle()
  const { dateType, date, onDateChange } = props
  return (
    <DateRangeFilter
      {...props}
      left={
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('NOW')}
          hitSlop={6}
          style={styles.now}
          onPress={() => {
            // The time is read at the tap and not at rendering, so the button is still right on a
            // page left open past midnight. The period contains the present, so it needs no check
            // against the future.
            const range = periodOf(dateType, dayjs())
            // The mode is the same as for the arrows, though the jump may span many periods; the
            // direction tells which way it goes.
            onDateChange(range, { mode: 'range', direction: directionOf(range.start, date.start) })
          }}
        >
          <FontText numberOfLines={1} style={styles.nowText}>
            {translate('今')}
          </FontText>
        </TouchableOpacity>
      }
    />
  )
}

/**
 * The left part takes the free space and has a minimum width of 0, so its content can shrink on
 * narrow screens while the arrows and the period keep their place. The button for the current
 * period is 32 high, and its hitSlop of 6 on each side makes that 44 to the touch.
 */
const sheet = QStyleSheet.create({
  filter: { paddingHorizontal: spacing.side, paddingTop: 10 },
  bar: { minHeight: 52, flexDirection: 'row', alignItems: 'center' },
  left: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
  opener: { minHeight: 44, maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
  down: { width: 12, height: 12 },
  now: {
    minWidth: 32,
    height: 32,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 16,
    borderColor: TINT_COLOR,
  },
  nowText: { fontSize: 13, lineHeight: 18, color: TINT_COLOR },
})
