import { Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { HOURS_AND_MINUTES } from './HourMinutePickerModal'
import { memoSheet } from './memoSheet'
import type { Selection, WheelValue } from './WheelColumns'
import { visibleSelection, WheelSheet, type WheelSheetProps } from './WheelSheet'

interface CommonProps {
  visible?: boolean
  title?: string
  /** The text beside each wheel. */
  labels?: readonly string[] | null
  /** Style of the sheet. Its height doesn't include the safe area at the phone's lower edge. */
  containerStyle?: StyleProp<ViewStyle>
  onClose?: () => void
}

interface TimeProps extends CommonProps {
  /** What the wheels show each time the sheet opens. */
  value?: Selection | null
  /** The values of every wheel; by default hours and minutes. */
  options?: readonly (readonly WheelValue[])[]
  onChange?: (selection: Selection) => void
  onConfirm?: (selection: Selection) => void
}

interface DurationProps extends TimeProps {
  /** What the later wheels offer while the first one stands on its last value. */
  lastSecondIndexOption?: readonly WheelValue[]
}

type Columns = WheelSheetProps['columns']

/** The common base of the sheets for panels. */
function Sheet({
  labels,
  containerStyle,
  title = '',
  ...props
}: CommonProps & Omit<WheelSheetProps, 'height' | 'style'>) {
  const { height, ...style } = StyleSheet.flatten(containerStyle) ?? {}
  return (
    <WheelSheet
      {...props}
      hasBar
      title={title}
      height={typeof height === 'number' ? height : 330}
      style={{ borderTopLeftRadius: 12, borderTopRightRadius: 12, ...style }}
      unit={(column) => labels?.[column]}
      // On iPhones `onClose` is also called after the sheet has gone, however it was closed.
      onGone={Platform.OS === 'ios' ? props.onClose : undefined}
    />
  )
}

/** A sheet for a time of day. Downloaded panels use it: its properties keep their names and meanings. */
export const BreastTimePicker = memoSheet(function BreastTimeSheet({
  value,
  options = HOURS_AND_MINUTES,
  ...props
}: TimeProps) {
  return <Sheet {...props} value={value ?? [0, 0]} columns={() => options} between=":" />
})

/** A sheet for a duration with an upper limit: at its last value the first wheel limits what the others offer. */
function durationSheet(props: DurationProps, hasZero: boolean) {
  const { value, options = HOURS_AND_MINUTES, lastSecondIndexOption = [0], ...others } = props
  const isLast = (first: WheelValue) => first === options[0]?.at(-1)
  const columns: Columns = ([first]) =>
    options.map((values, column) => {
      if (column === 0) return values
      if (isLast(first)) return lastSecondIndexOption
      return first === 0 && !hasZero ? values.slice(1) : values
    })
  const correct = ([first, ...rest]: Selection, turned?: number) => {
    if (turned === 0 && isLast(first)) rest[0] = 0
    else if (turned === 0 && first === 0 && !hasZero) rest[0] = 1
    return visibleSelection(columns, [first, ...rest])
  }
  return <Sheet {...others} value={value ?? [0, 0]} columns={columns} correct={correct} />
}

/** A sheet for a duration. Downloaded panels use it: its properties keep their names and meanings. */
export const SpecialBottomTimePicker = memoSheet(function DurationSheet({ labels, ...props }: DurationProps) {
  const texts = labels === null ? [translate('HOUR'), translate('BTN_MINUTES')] : labels
  return durationSheet({ ...props, labels: texts }, true)
})

/** `SpecialBottomTimePicker` without the duration 0. */
export const SpecialBottomTimePickerWithoutZero = memoSheet(function SomeDurationSheet(props: DurationProps) {
  return durationSheet(props, false)
})

interface ConfigProps extends CommonProps {
  /** The id of the setting that the sheet opens on. */
  value?: any
  options?: readonly (readonly { name: string; id: any }[])[]
  onChange?: (id: any) => void
  onConfirm?: (id: any) => void
}

/** A sheet to choose one of some named settings. Downloaded panels use it: its properties keep names and meanings. */
export const SpecialBottomConfigPicker = memoSheet(function ConfigSheet({
  value,
  options = [],
  onChange,
  onConfirm,
  ...props
}: ConfigProps) {
  const wheels = options.map((entries) => entries.map(({ id }) => id))
  const ids = wheels.flat()
  return (
    <Sheet
      {...props}
      value={options.map(() => value)}
      columns={() => wheels}
      // All wheels show the same setting: that of the wheel that was turned last.
      correct={(selection, turned = 0) => {
        const id = selection[turned]
        return selection.map(() => (ids.includes(id) ? id : ids[0]))
      }}
      textOf={(id, column) => options[column].find((entry) => entry.id === id)?.name ?? ''}
      onChange={([id]) => onChange?.(id)}
      onConfirm={([id]) => onConfirm?.(id)}
    />
  )
})
