/*
 * Shows a calendar in a bottom sheet, where a day, week or month is picked and then confirmed.
 * Calendar holds the state: the period chosen so far and the page on show, a month of days or a
 * year of months. The grids keep no state of their own; they hand a tapped date up, which periodOf
 * widens to a whole period. The parent learns of the choice only through the confirm button.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { useState } from 'react'
import { type StyleProp, type TextStyle, TouchableOpacity, View, type ViewStyle } from 'react-native'
import { Backdrop } from '@/components/layers/Backdrop'
import { BottomSheet } from '@/components/layers/BottomSheet'
import { formatMonth, formatMonthDay } from '@/config/i18n/formatDate'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'
import { type DateRange, type DateType, periodOf } from './dateRange'
import { PeriodArrow } from './PeriodArrow'

interface Props {
  dateType: DateType
  /** First day of the selected period. */
  date: Dayjs
  modalVisible: boolean
  handleCloseDatePicker: () => void
  /**
   * The range is computed anew from the chosen start at the tap on confirm, so a running week ends
   * at that moment and not when the day was tapped.
   */
  handleConfirmDatePicker: (range: DateRange) => void
}

/** Bottom sheet to choose a day, week or month. Those in the future aren't offered. */
export const CalendarModal = ({ modalVisible, ...props }: Props) => (
  <BottomSheet visible={modalVisible} backdrop={<Backdrop />} onClose={props.handleCloseDatePicker}>
    <Calendar {...props} />
  </BottomSheet>
)

/**
 * Indexed by dateType: 0 is a day, 1 a week and 2 a month.
 */
const CURRENT_PERIOD: TextKey[] = ['今天', '本周', '本月']

function Calendar({ dateType, date, ...props }: Omit<Props, 'modalVisible'>) {
  const styles = sheet.useDynamicStyle()
  // Read once and kept, so that the last day on offer and the mark for today stay the same while
  // the calendar is mounted.
  const [now] = useState(dayjs)
  const [chosen, setChosen] = useState(() => periodOf(dateType, date))
  const page = dateType === 2 ? 'year' : 'month'
  // Opens on the current month or year even if the selected period lies further back. It has to be
  // the first day of the page, since the grids count their cells from it.
  const [shown, setShown] = useState(() => now.startOf(page))
  const choose = (day: Dayjs) => setChosen(periodOf(dateType, day))
  // Compares whole months or years, so the forward arrow is disabled as soon as the current page
  // is reached.
  const isLast = !shown.isBefore(now, page)
  // As shown is the first of a month, adding months can't run into a shorter month and be cut to
  // its last day.
  const turn = (by: number) => setShown(shown.add(by, page))
  // Comparing the starts is enough, because both come from periodOf with the same type.
  const isNow = chosen.start.isSame(periodOf(dateType, now).start, 'day')
  const Grid = dateType === 2 ? Months : Days
  return (
    <View style={{ height: dateType === 2 ? 360 : 430 }}>
      <View style={styles.bar}>
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('CANCEL')}
          style={styles.button}
          onPress={props.handleCloseDatePicker}
        >
          <FontText style={styles.cancel}>{translate('CANCEL')}</FontText>
        </TouchableOpacity>
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('CONFIRM')}
          style={styles.button}
          onPress={() => props.handleConfirmDatePicker(periodOf(dateType, chosen.start))}
        >
          <FontText style={styles.confirm}>{translate('确定')}</FontText>
        </TouchableOpacity>
      </View>
      <View style={styles.head}>
        <View style={styles.side}>
          {!isNow && (
            <TouchableOpacity
              accessibilityRole="button"
              style={styles.now}
              onPress={() => {
                // The page must turn along with the choice, or the period just chosen could be out
                // of sight.
                setShown(now.startOf(page))
                choose(now)
              }}
            >
              <FontText numberOfLines={1} style={styles.nowText}>
                {translate(CURRENT_PERIOD[dateType])}
              </FontText>
            </TouchableOpacity>
          )}
        </View>
        <PeriodArrow isBack onPress={() => turn(-1)} />
        <FontText
          accessibilityRole="header"
          accessibilityLabel={dateType === 2 ? undefined : formatMonth(shown)}
          style={styles.title}
        >
          {dateType === 2 ? translate('{{year}}年', { year: shown.year() }) : shown.format('MMM')}
        </FontText>
        <PeriodArrow disabled={isLast} onPress={() => turn(1)} />
        <View style={styles.side} />
      </View>
      <Grid shown={shown} now={now} chosen={chosen} isWeek={dateType === 1} onChoose={choose} />
    </View>
  )
}

interface GridProps {
  /** First day of the month or year on show. */
  shown: Dayjs
  /**
   * Limits the cells on the current page and marks the current day or month.
   */
  now: Dayjs
  chosen: DateRange
  isWeek: boolean
  /**
   * Gets the date of the tapped cell, which may be any day of a week; the parent finds the period
   * around it.
   */
  onChoose: (day: Dayjs) => void
}

interface CellProps {
  /** The full date, for screen readers. */
  name: string
  text: string | number
  isSelected?: boolean
  width: `${number}%`
  box: StyleProp<ViewStyle>
  style: StyleProp<TextStyle>
  /**
   * Strip behind the boxes that joins the days of a chosen week. It starts at the middle of the
   * first day's cell and stops at the middle of the last one's, so in a week of a single day it
   * has no width.
   */
  band?: StyleProp<ViewStyle>
  onPress: () => void
}

/**
 * The band comes before the box, so that the box is drawn over it. The double negation turns a
 * missing band into false, which React doesn't render.
 */
const Cell = ({ name, text, isSelected, width, box, style, band, onPress }: CellProps) => {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={name}
      aria-selected={isSelected}
      style={[styles.cell, { width }]}
      onPress={onPress}
    >
      {!!band && <View style={[styles.band, band]} />}
      <View style={box}>
        <FontText fontFamily="MMM" style={[styles.number, style]}>
          {text}
        </FontText>
      </View>
    </TouchableOpacity>
  )
}

function Days({ shown, now, chosen, isWeek, onChoose }: GridProps) {
  const styles = sheet.useDynamicStyle()
  // Weekday of the first, with Sunday as 0, which is also the number of cells to fill from the
  // month before. March 2024 begins on a Friday, so 5 days of February lead the grid.
  const before = shown.day()
  // The current month stops at today, so later days have no cell at all. No month is filled up
  // with days of the next one.
  const last = shown.isSame(now, 'month') ? now.date() : shown.daysInMonth()
  return (
    <View style={styles.grid}>
      {translate('日 一 二 三 四 五 六')
        .split(' ')
        .map((name) => (
          <FontText key={name} numberOfLines={1} style={styles.weekday}>
            {name}
          </FontText>
        ))}
      {Array.from({ length: before + last }, (_, index) => {
        // Negative offsets reach into the month before: with 5 leading days in March 2024, index 0
        // is 25 February, index 5 is 1 March and index 10 is 6 March.
        const day = shown.add(index - before, 'day')
        // For a single day, isFirst and isLast are both true for the same cell.
        const isFirst = day.isSame(chosen.start, 'day')
        const isLast = day.isSame(chosen.end, 'day')
        const isEnd = isFirst || isLast
        // The check for isEnd is needed: cells stand for midnight, so the last day of a period
        // ending at 23:59 also lies before its end.
        const isWithin = !isEnd && day.isAfter(chosen.start) && day.isBefore(chosen.end)
        // Today's number has the same colour as the box of a chosen day. The white style therefore
        // comes last in the list, where it wins and keeps the number readable.
        const isToday = day.isSame(now, 'day')
        return (
          <Cell
            key={index}
            name={formatMonthDay(day)}
            text={day.date()}
            width={`${100 / 7}%`}
            isSelected={isEnd || isWithin}
            box={[styles.day, isWithin && styles.within, isEnd && styles.chosen]}
            band={isWeek && (isEnd || isWithin) && { left: isFirst ? '50%' : 0, right: isLast ? '50%' : 0 }}
            style={[
              index < before && styles.faint,
              isWithin && styles.dark,
              isToday && styles.today,
              (isEnd || (isWithin && isToday)) && styles.onTint,
            ]}
            onPress={() => onChoose(day)}
          />
        )
      })}
    </View>
  )
}

function Months({ shown, now, chosen, onChoose }: GridProps) {
  const styles = sheet.useDynamicStyle()
  // Months count from 0, so in March the current year gets 2 + 1 = 3 cells. Earlier years get all
  // 12.
  const count = shown.isSame(now, 'year') ? now.month() + 1 : 12
  return (
    <View style={styles.grid}>
      {Array.from({ length: count }, (_, index) => {
        const month = shown.add(index, 'month')
        // The chosen range spans the whole month, so its start is enough to find the cell.
        const isChosen = month.isSame(chosen.start, 'month')
        return (
          <Cell
            key={index}
            name={formatMonth(month)}
            text={month.format('MMM')}
            width="25%"
            isSelected={isChosen}
            box={[styles.month, isChosen && styles.chosen]}
            style={[styles.dark, month.isSame(now, 'month') && styles.today, isChosen && styles.onTint]}
            onPress={() => onChoose(month)}
          />
        )
      })}
    </View>
  )
}

/**
 * Some sizes depend on each other: a band of 34 at top 5 lies centred in a cell of 44, level with
 * the day's box. Weekday names have the same width as the day cells, which keeps the columns
 * aligned.
 */
const sheet = QStyleSheet.create({
  bar: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 10,
  },
  button: { minWidth: 64, minHeight: 44, paddingHorizontal: 10, justifyContent: 'center' },
  cancel: { fontSize: 16, lineHeight: 24, color: tavemiTheme.DARK_GARY_COLOR },
  confirm: { fontSize: 16, lineHeight: 24, textAlign: 'right', color: TINT_COLOR },
  head: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  side: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
  now: {
    minHeight: 30,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 15,
    borderColor: TINT_COLOR,
  },
  nowText: { fontSize: 13, lineHeight: 18, color: TINT_COLOR },
  title: {
    minWidth: 64,
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 16 },
  weekday: {
    width: `${100 / 7}%`,
    marginVertical: 6,
    fontSize: 13,
    lineHeight: 18,
    textAlign: 'center',
    color: tavemiTheme.DARK_GARY_COLOR,
  },
  cell: { height: 44, alignItems: 'center', justifyContent: 'center' },
  band: { position: 'absolute', top: 5, height: 34, backgroundColor: '#FFCAB1' },
  day: { width: 34, height: 34, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  month: {
    width: 74,
    maxWidth: '100%',
    height: 34,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  within: { backgroundColor: '#FFCAB1' },
  chosen: { backgroundColor: TINT_COLOR },
  number: { fontSize: 15, lineHeight: 20, color: tavemiTheme.DARK_GARY_COLOR },
  dark: { color: new QDynamicValue('#3D3D3D', DynamicColors.titleTextColor.dark) },
  faint: { color: '#D8D8D8' },
  today: { color: TINT_COLOR },
  onTint: { color: '#FFFFFF' },
})
