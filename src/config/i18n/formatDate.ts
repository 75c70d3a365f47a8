import dayjs, { type Dayjs } from 'dayjs'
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
  return formatter.format(date.toDate())
}

const DAY = { month: 'short', day: 'numeric' } as const
const FULL_DAY = { year: 'numeric', ...DAY } as const

/** "Mar 7, 2026", "2026年3月7日" */
export const formatDay = (when: DateInput) => format(when, FULL_DAY)

/** "Mar 7" */
export const formatMonthDay = (when: DateInput) => format(when, DAY)

/** "Mar 7", with the year when it isn't this one. */
export const formatShortDay = (when: DateInput) => format(when, dayjs().isSame(when, 'year') ? DAY : FULL_DAY)

/** "March 2026" */
export const formatMonth = (when: DateInput) => format(when, { year: 'numeric', month: 'long' })
