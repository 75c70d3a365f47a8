import { dayjs } from '@/config/utils/zonedDates'

// Servers keep a time of day together with its zone: the hours by which the clock of its place is ahead of Greenwich.
// They go on by that number when the clock is put forward or back.

/** The zone of the phone, now or at another moment, "YYYY-MM-DD HH:mm". */
export const phoneZone = (moment?: string) => dayjs(moment).utcOffset() / 60

/**
 * The zone that should be stored by now. One that the phone's place has at another time of the year is out of date,
 * since the clocks have changed; any other belongs to a home elsewhere, and stays.
 */
export function zoneNow(stored: number, moment?: string) {
  const year = Array.from({ length: 53 }, (_, week) => dayjs().add(week, 'week').utcOffset() / 60)
  return year.includes(stored) ? phoneZone(moment) : stored
}
