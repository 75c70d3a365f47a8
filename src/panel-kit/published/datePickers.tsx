/*
 * Builds two date sheets on one modal, which differ only in `mode`, and translates the property
 * names: `value` becomes `date`, and `onClose` is called on cancel.
 */
import { DatePickerModal } from '@/components/wheels/DatePickerModal'

interface Props {
  visible?: boolean
  value?: Date | null
  minDate?: Date | null
  maxDate?: Date | null
  title?: string
  onConfirm?: (date: Date) => void
  onClose?: () => void
}

/**
 * `visible`, `title` and `onConfirm` pass through under their own names.
 */
const picker = (mode: 'date' | 'datetime') =>
  function DateSheet({ value, minDate, maxDate, onClose, ...props }: Props) {
    return (
      <DatePickerModal
        {...props}
        mode={mode}
        date={value}
        minimumDate={minDate}
        maximumDate={maxDate}
        onCancel={onClose}
      />
    )
  }

export const DatePicker = picker('date')
export const DateTimePicker = picker('datetime')
