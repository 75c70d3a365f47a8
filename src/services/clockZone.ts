import { dayjs } from '@/config/utils/zonedDates'

// Servers store a time of day with its zone: a fixed number of hours ahead of UTC. They keep to that number when
// daylight saving time begins or ends.

/** The phone's hours ahead of UTC, now or at another moment, "YYYY-MM-DD HH:mm". */
export const phoneZone = (moment?: string) => dayjs(moment).utcOffset() / 60

/**
 * The zone to store in place of `stored`: the phone's present one if the clocks have changed since, that is if `stored`
 * is the phone's own zone at another time of the year. Any other belongs to a home elsewhere, and stays.
 */
export function zoneNow(stored: number, moment?: string) {
  const year = Array.from({ length: 53 }, (_, week) => dayjs().add(week, 'week').utcOffset() / 60)
  return year.includes(stored) ? phoneZone(moment) : stored
}
