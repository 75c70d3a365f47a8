import dayjs, { type Dayjs } from 'dayjs'
import { locale } from '@/platform/locale'
import { currentLocale } from './translate'

/** Texts are local times such as the servers' "2026-03-07 14:05:00". */
type DateInput = Dayjs | Date | string | undefined

const formats = new Map<string, Intl.DateTimeFormat>()

/** The date in the app's language; '' when it is missing or invalid. */
function format(when: DateInput, parts: Intl.DateTimeFormatOptions) {
  const date = dayjs(when || '')
  if (!date.isValid()) return ''
  // Gregorian years and Western digits, as everywhere in the app: Thai, for one, would count the years differently.
  const language = `${currentLocale()}-u-ca-gregory-nu-latn`
  const key = language + JSON.stringify(parts)
  const formatter = formats.get(key) ?? new Intl.DateTimeFormat(language, parts)
  formats.set(key, formatter)
  // Intl writes a narrow no-break space before "PM", which our fonts lack.
  return formatter.format(date.toDate()).replaceAll('\u202f', ' ')
}

const DAY = { month: 'short', day: 'numeric' } as const
const FULL_DAY = { year: 'numeric', ...DAY } as const

const shortDay = (when: DateInput) => (dayjs().isSame(when, 'year') ? DAY : FULL_DAY)
const clock = () =>
  locale.current().hour12
    ? ({ hour: 'numeric', minute: '2-digit', hour12: true } as const)
    : ({ hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const)

/** "Mar 7, 2026", "2026年3月7日" */
export const formatDay = (when: DateInput) => format(when, FULL_DAY)

/** "Mar 7" */
export const formatMonthDay = (when: DateInput) => format(when, DAY)

/** "Mar 7", with the year when it isn't this one. */
export const formatShortDay = (when: DateInput) => format(when, shortDay(when))

/** "2:05 PM" or "14:05", by the phone's clock setting. */
export const formatTime = (when: DateInput) => format(when, clock())

/** "Mar 7, 2:05 PM" */
export const formatMoment = (when: DateInput) => format(when, { ...shortDay(when), ...clock() })

/** "March 2026" */
export const formatMonth = (when: DateInput) => format(when, { year: 'numeric', month: 'long' })
