/*
 * Edits the time, the duration and the two amounts of a pumping, and hands a complete record to
 * `save`. The amounts are kept as typed text, the duration in seconds and the time in
 * `useRecordTime`, while the single `picker` state decides which sheet is open. Submitting checks
 * the entries, settles the day, saves, announces the record and calls `onSaved`, in that order. A
 * step that fails ends the run there, with the entries still in the form.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { useState } from 'react'
import { View } from 'react-native'
import { AmountCard } from '@/components/forms/AmountCard'
import { FormPage } from '@/components/forms/FormPage'
import { useTask } from '@/components/hooks/useTask'
import { Card, Row } from '@/components/rows/Card'
import { BreastTimePicker, SpecialBottomTimePicker } from '@/components/wheels/panelSheets'
import { appEvents } from '@/config/events'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { RequestResult } from '@/services/request/types'
import { showServerMessage, Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { CalendarModal } from '../components/CalendarModal'
import { amountOf, initialText, readAmount } from './amount'
import { icons } from './icons'
import { MilkLevelDroplet } from './MilkLevelDroplet'
import { useRecordTime } from './useRecordTime'

/** Amounts in millilitres, the duration in seconds. */
interface Pumping {
  date: Dayjs
  duration: number
  leftMilkAmount: number
  rightMilkAmount: number
}

interface Props {
  /**
   * Values to start from; an absent amount gives a blank field, an absent duration 0 and an absent
   * date the current time.
   */
  initial?: Partial<Pumping>
  /**
   * Takes the press handler from the rows for date and time, and makes submitting use the date as
   * it is, without asking which day is meant.
   */
  isDateFixed?: boolean
  submitText: TextKey
  /** Text key of the reason why the record can't be saved at all. */
  fault?: TextKey
  /** Texts for a record without a duration, a saved one and a refused one. */
  messages: { noDuration: TextKey; saved: TextKey; failed: TextKey }
  save: (record: Pumping) => Promise<RequestResult>
  onSaved: () => void
}

/**
 * The last number is included: `upTo(59)` gives the 60 numbers from 0 to 59.
 */
const upTo = (last: number) => Array.from({ length: last + 1 }, (_, number) => number)
const CLOCK = [upTo(23), upTo(59)]
/**
 * Both columns go to their end independently, so the longest duration to pick is 60 * 60 + 59 =
 * 3659 seconds.
 */
const DURATIONS = [upTo(60), upTo(59)]

/**
 * Minutes and seconds, in the order of the columns of `DURATIONS`: 754 gives [12, 34]. Minutes
 * don't turn into hours.
 */
const partsOf = (seconds: number) => [Math.trunc(seconds / 60), seconds % 60]

/**
 * Leaves out a part that is zero: 600 shows only 10 minutes, 45 only the seconds. For 0 the
 * minutes are shown, since the missing seconds are checked first.
 */
function durationText(duration: number) {
  const [minutes, seconds] = partsOf(duration)
  const texts = [`${minutes} ${translate('MINUTE')}`, `${seconds} ${translate('SECONDS')}`]
  if (!seconds) return texts[0]
  return minutes ? texts.join(' ') : texts[1]
}

type Picker = 'date' | 'time' | 'duration'

/** Form for a new or an existing pumping. */
export function SuckRecordForm({
  initial = {},
  isDateFixed,
  submitText,
  fault,
  messages,
  save,
  onSaved,
}: Props) {
  const styles = sheet.useDynamicStyle()
  // Text instead of a number, so that unfinished input such as "12," stays as typed. The initial
  // text is rounded: 120.6 shows as "121".
  const [left, setLeft] = useState(initialText(initial.leftMilkAmount))
  const [right, setRight] = useState(initialText(initial.rightMilkAmount))
  const [duration, setDuration] = useState(initial.duration ?? 0)
  // Undefined while no sheet is open; one state for the three sheets means that two can't be open
  // together.
  const [picker, setPicker] = useState<Picker>()
  const close = () => setPicker(undefined)
  const time = useRecordTime(translate('吸奶时间'), initial.date)
  const date = time.at

  const [submit, isSaving] = useTask(async () => {
    // Passing the initial amounts keeps decimals that the field doesn't show: 120.6 appears as
    // "121" and, if untouched, is saved as 120.6.
    const [leftAmount, rightAmount] = [
      amountOf(left, initial.leftMilkAmount),
      amountOf(right, initial.rightMilkAmount),
    ]
    // One side is enough. A typed 0 counts as an amount, a blank field doesn't.
    const isEmpty = leftAmount === undefined && rightAmount === undefined
    // Only the first problem is told: `fault` comes before a missing duration, and that before
    // missing amounts.
    const problem = fault || (duration <= 0 && messages.noDuration) || (isEmpty && '请至少输入一侧吸奶量')
    if (problem) return Toast.error(translate(problem))
    // `settle` may open the sheet in `time.question` and wait for a choice. Its result has to be
    // used from here on, since `date` in this closure is still the one from before the choice.
    const at = isDateFixed ? date : await time.settle()
    // The user has cancelled the question: nothing is sent.
    if (!at) return
    // A single blank side is saved as 0; two blank sides were turned away above.
    const amounts = { leftMilkAmount: leftAmount ?? 0, rightMilkAmount: rightAmount ?? 0 }
    const answer = await save({ date: at, duration, ...amounts })
    if (!answer.success) return showServerMessage(answer, messages.failed)
    Toast.success(translate(messages.saved))
    appEvents.emit('recorded', 'pumping')
    onSaved()
    return true
  })

  // Adds what the fields show, so an untouched 120.6 counts as 121 here. A field without a number
  // counts as 0.
  const total = (readAmount(left) ?? 0) + (readAmount(right) ?? 0)
  // Each object is spread into an `AmountCard`, so its keys must match that component's props.
  const sides = [
    { id: 'LEFT', label: `${translate('左')}:`, icon: icons.left, value: left, onChange: setLeft },
    { id: 'RIGHT', label: `${translate('右')}:`, icon: icons.right, value: right, onChange: setRight },
  ]
  // `id` is both the picker to open and, in capitals, the test ID.
  const row = (id: Picker, label: TextKey, value: string, isFixed?: boolean) => (
    <Row
      {...testID(id.toUpperCase())}
      label={translate(label)}
      value={value}
      onPress={isFixed ? undefined : () => setPicker(id)}
    />
  )
  return (
    <>
      <FormPage submitText={submitText} buttonStyle={styles.save} isSaving={isSaving} onSave={submit}>
        <View style={styles.milk}>
          <MilkLevelDroplet amount={total} />
          <View style={styles.total}>
            <FontText style={styles.text}>{translate('总计:')}</FontText>
            <FontText fontFamily="MSD" style={styles.number}>
              {total}
            </FontText>
            <FontText style={styles.text}>mL</FontText>
          </View>
        </View>
        <View style={styles.sides}>
          {sides.map((side) => (
            <AmountCard key={side.id} {...side} color={styles.number.color} unit="mL" digits={3} isHalf />
          ))}
        </View>
        <Card>
          {row('date', '日期', date.format('YYYY-MM-DD'), isDateFixed)}
          {row('time', '吸奶时间', date.format('HH:mm'), isDateFixed)}
          {row('duration', '吸奶时长', durationText(duration))}
        </Card>
      </FormPage>
      {time.question}
      <CalendarModal
        dateType={0}
        date={date}
        modalVisible={picker === 'date'}
        handleCloseDatePicker={close}
        handleConfirmDatePicker={({ start }) => {
          // Takes over the day only; the time of day chosen before stays.
          time.chooseDay(start)
          close()
        }}
      />
      <BreastTimePicker
        visible={picker === 'time'}
        title={translate('设定吸奶时间')}
        containerStyle={{ height: 250 }}
        options={CLOCK}
        value={[date.hour(), date.minute()]}
        onConfirm={([hour = 0, minute = 0]) => {
          // Today's date is just a carrier here: `chooseTime` reads hour, minute and second, and
          // decides on the day itself.
          time.chooseTime(dayjs().hour(hour).minute(minute).second(0))
          close()
        }}
        onClose={close}
      />
      <SpecialBottomTimePicker
        visible={picker === 'duration'}
        title={translate('设定吸奶时长')}
        containerStyle={{ height: 250 }}
        options={DURATIONS}
        labels={[translate('MINUTE'), translate('SECONDS')]}
        value={partsOf(duration)}
        onConfirm={([minutes = 0, seconds = 0]) => {
          // The reverse of `partsOf`: 12 and 34 give 754. Picking two zeros is possible, but
          // submitting then stops at the missing duration.
          setDuration(60 * minutes + seconds)
          close()
        }}
        onClose={close}
      />
    </>
  )
}

const sheet = QStyleSheet.create({
  milk: {
    alignItems: 'center',
    gap: 8,
    paddingVertical: 14,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  total: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  number: { fontSize: 30, lineHeight: 38, color: DynamicColors.tintColor },
  text: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  sides: { flexDirection: 'row', gap: spacing.gap },
  save: { width: 130, height: 45, alignSelf: 'center', borderRadius: 23 },
})
