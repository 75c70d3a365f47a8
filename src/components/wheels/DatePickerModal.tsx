import dayjs from 'dayjs'
import { type TextKey, translate } from '@/config/i18n/translate'
import { dayWheels, withinWheels } from './dateWheels'
import type { Selection } from './WheelColumns'
import { WheelSheet } from './WheelSheet'

interface Props {
  visible?: boolean
  /** The date that the sheet opens on; now, if this is missing or invalid. */
  date?: Date | null
  mode?: 'date' | 'time' | 'datetime'
  title?: string
  confirmText?: string
  cancelText?: string
  minimumDate?: Date | null
  maximumDate?: Date | null
  /** Only in Chinese the units, such as "年", stand beside the wheels. */
  locale?: string
  onConfirm?: (date: Date) => void
  onCancel?: () => void
}

const count = (length: number) => Array.from({ length }, (_, i) => String(i).padStart(2, '0'))
const CLOCK = [count(24), count(60)]

const DAY: TextKey[] = ['UNIT_YEAR', 'PERIOD_MONTH', 'PERIOD_DAY']
const TIME: TextKey[] = ['HOUR', 'MINUTE']
const WHEELS = {
  date: { format: 'YYYY-MM-DD', units: '年月日', names: DAY },
  time: { format: 'HH-mm', units: '时分', names: TIME },
  datetime: { format: 'YYYY-MM-DD-HH-mm', units: '年月日时分', names: [...DAY, ...TIME] },
}

function dateOf(mode: keyof typeof WHEELS, parts: Selection, start: Date) {
  const numbers = parts.map(Number)
  if (mode === 'time') return dayjs(start).hour(numbers[0]).minute(numbers[1]).toDate()
  const [year, month, day, hours = 0, minutes = 0] = numbers
  return new Date(year, month - 1, day, hours, minutes)
}

/** A sheet to choose, by `mode`, a day (given as its local midnight), a time on the day of `date`, or both. */
export function DatePickerModal({ date, mode = 'date', locale, onConfirm, onCancel, ...props }: Props) {
  const { minimumDate, maximumDate, cancelText, confirmText, ...sheet } = props
  const { format, units, names } = WHEELS[mode]
  const year = new Date().getFullYear()
  const first = minimumDate ?? new Date(year - 100, 0, 1)
  const last = maximumDate ?? new Date(year + 100, 11, 31)
  const given = dayjs(date).isValid() ? dayjs(date).toDate() : new Date()
  const start = mode === 'time' ? given : new Date(Math.min(Math.max(+given, +first), +last))

  const days = dayWheels(first, last)
  const columns = (parts: Selection) => [
    ...(mode === 'time' ? [] : days(parts)),
    ...(mode === 'date' ? [] : CLOCK),
  ]
  return (
    <WheelSheet
      {...sheet}
      hasBar
      height={308}
      buttons={[cancelText, confirmText]}
      value={dayjs(start).format(format).split('-')}
      columns={columns}
      correct={mode === 'time' ? undefined : withinWheels(columns)}
      names={names.map((name) => translate(name).trim())}
      unit={(column) => (locale?.startsWith('zh') ? units[column] : undefined)}
      onConfirm={(parts) => onConfirm?.(dateOf(mode, parts, start))}
      onClose={onCancel}
    />
  )
}
