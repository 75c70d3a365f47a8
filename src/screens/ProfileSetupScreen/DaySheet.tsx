/*
 * Turns a choice on year, month and day wheels into one text and back. The text is split at its
 * dashes to set the wheels and joined again on confirmation, so the chosen day never passes
 * through a Date.
 */
import { dayWheels, withinWheels } from '@/components/dateWheels'
import { WheelSheet } from '@/components/WheelSheet'

interface Props {
  visible: boolean
  title: string
  /** "YYYY-MM-DD", as all days here: a day of the calendar, wherever the phone is. */
  value: string
  first: Date
  last: Date
  onConfirm: (day: string) => void
  onClose: () => void
}

/**
 * Uses the phone's local date, padded: 5 March 2024 gives "2024-03-05".
 */
export const dayOf = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, '0'))
    .join('-')

const UNITS = ['年', '月', '日']

export function DaySheet({ value, first, last, onConfirm, ...props }: Props) {
  const columns = dayWheels(first, last)
  return (
    <WheelSheet
      {...props}
      hasBar
      buttons={['取消', '确定']}
      height={308}
      value={value.split('-')}
      columns={columns}
      correct={withinWheels(columns)}
      unit={(column) => UNITS[column]}
      onConfirm={(parts) => onConfirm(parts.join('-'))}
    />
  )
}
