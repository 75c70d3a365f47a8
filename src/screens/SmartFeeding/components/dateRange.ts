import dayjs, { type Dayjs } from 'dayjs'

/** Day, week (from Sunday) or month. */
export type DateType = 0 | 1 | 2
export interface DateRange {
  start: Dayjs
  end: Dayjs
}
/** How a period was changed, and whether the new one begins before (-1) or after (1) the old one. */
export interface DateChangeInfo {
  mode: 'range' | 'calendar'
  direction: -1 | 0 | 1
}

const UNITS = ['day', 'week', 'month'] as const

export const earlier = (one: Dayjs, other: Dayjs) => (one.isBefore(other) ? one : other)

/** Weeks begin on Sunday in every language of the app. */
export const startOf = (type: DateType, date: Dayjs) => date.locale('en').startOf(UNITS[type])

/** The day, week or month that holds `date`. A week or month that isn't over ends now. */
export function periodOf(type: DateType, date: Dayjs): DateRange {
  const start = startOf(type, date)
  const end = start.endOf(UNITS[type])
  return { start, end: type ? earlier(end, dayjs()) : end }
}

/** The same period as it is to be asked for: what is added later today belongs to it, too. */
export function wholePeriod(type: DateType, date: Dayjs): DateRange {
  const start = startOf(type, date)
  return { start, end: earlier(start.endOf(UNITS[type]), dayjs().endOf('day')) }
}

export const directionOf = (next: Dayjs, old: Dayjs) =>
  Math.sign(next.startOf('day').diff(old.startOf('day'))) as DateChangeInfo['direction']
