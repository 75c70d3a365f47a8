import { Backdrop } from '@/components/layers/Backdrop'
import { translate } from '@/config/i18n/translate'
import { memoSheet } from './memoSheet'
import { captionColour, type Selection, type WheelValue } from './WheelColumns'
import { WheelSheet } from './WheelSheet'

interface Props {
  visible?: boolean
  /** What the wheels show each time the sheet opens. */
  value?: Selection | null
  options?: readonly (readonly WheelValue[])[]
  /** The text beside each wheel, or a function that gets the wheel's value; null for "hours" and "minutes". */
  labels?: readonly (string | ((value: any) => string))[] | null
  title?: string
  onChange?: (selection: Selection) => void
  onConfirm?: (selection: Selection) => void
  onClose?: () => void
}

const count = (length: number) => Array.from({ length }, (_, number) => number)
export const HOURS_AND_MINUTES = [count(24), count(60)]

/**
 * A sheet with an hour and a minute wheel, or with others.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const HourMinutePickerModal = memoSheet(function HourMinuteSheet({
  value,
  options = HOURS_AND_MINUTES,
  labels = [],
  title = '',
  ...props
}: Props) {
  const color = captionColour.useDynamicValue()
  const texts = labels ?? [translate('HOUR'), translate('BTN_MINUTES')]
  return (
    <WheelSheet
      {...props}
      value={value ?? [0, 0]}
      columns={() => options}
      unit={(column, selection) => {
        const label = texts[column]
        return typeof label === 'function' ? label(selection[column]) : label
      }}
      title={title}
      titleStyle={{ fontSize: 18, color }}
      hasBar
      height={230}
      style={{ borderTopLeftRadius: 25, borderTopRightRadius: 25 }}
      backdrop={<Backdrop />}
    />
  )
})
