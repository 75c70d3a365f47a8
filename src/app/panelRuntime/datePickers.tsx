/*
 * Builds two date sheets from one factory, differing in whether wheels for hours and minutes
 * follow those for the day. The date is split into texts for the wheels, and the confirmed texts
 * are put together into a local `Date` again.
 */
import { dayWheels, withinWheels } from '@/components/dateWheels'
import { OptionWheelSheet } from '@/components/OptionWheelSheet'
import type { Selection } from '@/components/WheelSheet'

interface Props {
  visible?: boolean
  value?: Date
  minDate?: Date
  maxDate?: Date
  title?: string
  onConfirm?: (date: Date) => void
  onClose?: () => void
}

const twoDigits = (value: number) => String(value).padStart(2, '0')
const count = (length: number) => Array.from({ length }, (_, i) => twoDigits(i))

/** A bottom sheet for a local day, with or without a time of day. */
const picker = (withTime: boolean) =>
  function DateSheet({ value = new Date(), minDate, maxDate, title, onConfirm, ...props }: Props) {
    const year = new Date().getFullYear()
    // Without limits the wheels reach from 1 January a hundred years ago to 31 December in a
    // hundred years.
    const days = dayWheels(minDate ?? new Date(year - 100, 0, 1), maxDate ?? new Date(year + 100, 11, 31))
    // A function of the selection, as the number of days depends on the chosen year and month.
    const columns = (selection: Selection) => [
      ...days(selection),
      ...(withTime ? [count(24), count(60)] : []),
    ]
    const parts = [value.getFullYear(), value.getMonth() + 1, value.getDate()]
    if (withTime) parts.push(value.getHours(), value.getMinutes())
    return (
      <OptionWheelSheet
        {...props}
        title={title || ' '}
        value={parts.map(twoDigits)}
        columns={columns}
        correct={withinWheels(columns)}
        onConfirm={(selection) => {
          // Months count from 0 in `Date` but from 1 on the wheels: 2024, 02, 29 becomes `new
          // Date(2024, 1, 29, 0, 0)`. Without time wheels the result is local midnight.
          const [y, month, day, hours = 0, minutes = 0] = selection.map(Number)
          onConfirm?.(new Date(y, month - 1, day, hours, minutes))
        }}
      />
    )
  }

export const DatePicker = picker(false)
export const DateTimePicker = picker(true)
