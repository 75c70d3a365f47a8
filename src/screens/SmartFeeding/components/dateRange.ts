import dayjs, { type Dayjs } from 'dayjs'
import { startOfWeek } from '@/services/records/labels'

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

const earlier = (one: Dayjs, other: Dayjs) => (one.isBefore(other) ? one : other)

const UNITS = ['day', 'week', 'month'] as const
/** The start of the period `by` further on; at midnight, also after a day that begins at 01:00 (clock change). */
export const step = (type: DateType, start: Dayjs, by: number) => start.add(by, UNITS[type]).startOf('day')

function bounds(type: DateType, date: Dayjs): DateRange {
  const start = type === 1 ? startOfWeek(date) : date.startOf(UNITS[type])
  return { start, end: step(type, start, 1).subtract(1, 'ms') }
}

/** The day, week or month that holds `date`. A week or month that isn't over ends now. */
export function periodOf(type: DateType, date: Dayjs): DateRange {
  const { start, end } = bounds(type, date)
  return { start, end: type ? earlier(end, dayjs()) : end }
}

/** The same period for requests: it includes the rest of today, since records may still be added. */
export function wholePeriod(type: DateType, date: Dayjs): DateRange {
  const { start, end } = bounds(type, date)
  return { start, end: earlier(end, dayjs().endOf('day')) }
}

export const directionOf = (next: Dayjs, old: Dayjs) =>
  Math.sign(next.startOf('day').diff(old.startOf('day'))) as DateChangeInfo['direction']
