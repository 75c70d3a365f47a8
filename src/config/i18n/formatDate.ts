import dayjs, { type Dayjs } from 'dayjs'
import { locale } from '@/platform/locale'
import { currentLocale } from './translate'

/** A text as the servers send it, such as "2026-03-07 14:05:00", or as the app keeps it. */
type When = Dayjs | Date | string | undefined

const formats = new Map<string, Intl.DateTimeFormat>()

/** As the app's language writes it; '' for a date that is none. */
function format(when: When, parts: Intl.DateTimeFormatOptions) {
  const date = dayjs(when || '')
  if (!date.isValid()) return ''
  // Years and digits as everywhere in the app, also where people have others, such as in Thailand.
  const language = `${currentLocale()}-u-ca-gregory-nu-latn`
  const key = language + JSON.stringify(parts)
  const known = formats.get(key) ?? new Intl.DateTimeFormat(language, parts)
  formats.set(key, known)
  // The narrow blank before "PM" is in none of our fonts.
  return known.format(date.toDate()).replaceAll('\u202f', ' ')
}

const DAY = { month: 'short', day: 'numeric' } as const
const FULL_DAY = { year: 'numeric', ...DAY } as const

const shortest = (when: When) => (dayjs().isSame(when, 'year') ? DAY : FULL_DAY)
const clock = () =>
  locale.current().hour12
    ? ({ hour: 'numeric', minute: '2-digit', hour12: true } as const)
    : ({ hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const)

/** "Mar 7, 2026", "2026年3月7日" */
export const formatDay = (when: When) => format(when, FULL_DAY)

/** "Mar 7" */
export const formatMonthDay = (when: When) => format(when, DAY)

/** "Mar 7", with the year when it isn't this one. */
export const formatShortDay = (when: When) => format(when, shortest(when))

/** "2:05 PM" or "14:05", as the phone has its clock. */
export const formatTime = (when: When) => format(when, clock())

/** Day and time. */
export const formatMoment = (when: When) => format(when, { ...shortest(when), ...clock() })

/** "March 2026" */
export const formatMonth = (when: When) => format(when, { year: 'numeric', month: 'long' })

/** From one day to another. */
export const formatPeriod = (from: When, to: When) => `${formatShortDay(from)} – ${formatShortDay(to)}`
