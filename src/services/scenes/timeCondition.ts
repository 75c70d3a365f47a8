import { dayjs } from '@/config/utils/zonedDates'
import type { TimeOfDay, TimerCondition } from './types'

/** The day on which a time comes next. The present minute counts as past. */
function nextDay({ hour, min }: TimeOfDay) {
  const now = dayjs()
  const today = now.hour(hour).minute(min)
  return (today.isAfter(now) ? today : today.add(1, 'day')).format('YYYY-MM-DD')
}

const HOUR = 3600_000

/** Whether a time condition, as the server stores it, was for a single day that has passed. */
export const isPast = ({ date, time, zone }: Record<string, any>) =>
  Boolean(date) && Date.parse(`${date}T${time}Z`) - zone * HOUR < Date.now()

/** The condition of a scene that starts at a time, on days of the week or just once. */
export function timerCondition(time: TimeOfDay, repeat?: string | number | null): TimerCondition {
  const days = String(repeat ?? '')
  return { type: 'TIMER', time, ...(['', '-1'].includes(days) ? { date: nextDay(time) } : { repeat: days }) }
}
