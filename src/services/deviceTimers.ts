import { formattingNum } from '@/config/utils/text'
import { dayjs } from '@/config/utils/zonedDates'
import type { ServerTimer } from './rest/scheduler'

/** A timer as people see it, in the phone's time. */
export interface DeviceTimerItem {
  id: string | number
  enabled: boolean
  attrs: Record<string, unknown>
  /** "YYYY-MM-DD", '' for one that repeats. */
  date: string
  time: TimeOfDay
  /** "HH:mm" */
  timeText: string
  /** Days such as "mon,thu", or "none". */
  repeat: string
  /** Text keys, or a date as "MM-DD". */
  repeatText: string[]
  originalData: ServerTimer
  /** Time of the next run, in milliseconds since 1970. */
  firstRunTime: number
}

export interface TimeOfDay {
  hours: number
  min: number
}

type Repeat = string | number | null | undefined

const DAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat']
const DAY_MINUTES = 24 * 60
const DATE = 'YYYY-MM-DD'
const isOnce = (repeat: Repeat) => ['none', '', '-1'].includes(String(repeat ?? ''))

const formatClock = ({ hours, min }: TimeOfDay) => `${formattingNum(hours)}:${formattingNum(min)}`

/** The time of day `minutes` later; `step` is the number of days that it moves on. */
function shifted({ hours, min }: TimeOfDay, minutes: number) {
  const sum = hours * 60 + min + minutes
  const step = Math.floor(sum / DAY_MINUTES)
  const rest = sum - step * DAY_MINUTES
  return { step, time: { hours: Math.floor(rest / 60), min: rest % 60 } }
}

/** The days of `repeat`, each moved on by `step` days, sorted from Sunday on. */
function daysOf(repeat: Repeat, step: number) {
  const given = String(repeat).split(',')
  return DAYS.filter((_, day) => given.includes(DAYS[(day - step + 7) % 7]))
}

const conversionRepeat = (days: string[]) => days.join() || 'none'

/** From the phone's time to that of the servers, which keep timers in UTC. */
export function conversionTimeAndDate(time: TimeOfDay, date: string, repeat: Repeat) {
  if (!isOnce(repeat)) {
    const utc = shifted(time, -dayjs().utcOffset())
    return { time: formatClock(utc.time), date: '', repeat: conversionRepeat(daysOf(repeat, utc.step)) }
  }
  const now = dayjs()
  const today = dayjs(`${now.format(DATE)} ${formatClock(time)}`)
  let moment = date ? dayjs(`${date} ${formatClock(time)}`) : today
  // A time that is over is meant for tomorrow, unless it passed less than a minute ago.
  if (now.add(1, 'minute').isAfter(moment)) {
    moment = now.diff(today) > 60_000 ? today.add(1, 'day') : today
  }
  return { time: moment.utc().format('HH:mm'), date: moment.utc().format(DATE), repeat: 'none' }
}

function summary(repeat: string, days: string[]) {
  const { length } = repeat.split(',')
  const restsAtWeekend = !days.includes('sun') && !days.includes('sat')
  if (length >= 7) return ['EVERY_DAY']
  if (length === 5 && restsAtWeekend) return ['WORKING_DAYS']
  if (length === 2 && days.includes('sun') && days.includes('sat')) return ['WEEKENDS']
  return days.map((day) => day.toUpperCase())
}

function repeatingTimes(timer: ServerTimer) {
  const now = dayjs()
  const [hours, min] = timer.time.split(':').map(Number)
  const { time, step } = shifted({ hours, min }, now.utcOffset())
  const days = daysOf(timer.repeat, step)
  const runs = days.map((day) => {
    const ahead = (DAYS.indexOf(day) - now.day() + 7) % 7
    const isOver = !ahead && formatClock(time) < now.format('HH:mm')
    return dayjs(`${now.add(isOver ? 7 : ahead, 'day').format(DATE)} ${formatClock(time)}`).valueOf()
  })
  const repeatText = summary(timer.repeat, days)
  return { date: '', time, repeat: conversionRepeat(days), repeatText, firstRunTime: Math.min(...runs) }
}

function singleTimes(timer: ServerTimer) {
  const moment = dayjs.utc(`${timer.date} ${timer.time}`).local()
  return {
    date: moment.format(DATE),
    time: { hours: moment.hour(), min: moment.minute() },
    repeat: 'none',
    repeatText: [moment.isSame(dayjs(), 'day') ? 'TODAY' : moment.format('MM-DD')],
    firstRunTime: moment.valueOf(),
  }
}

/**
 * The servers' timers in the phone's time, sorted by their next run. A one-time timer whose time has passed is switched
 * off.
 */
export function conversionBookingList(timers: ServerTimer[]): DeviceTimerItem[] {
  const items = timers.map((timer) => {
    const isPast = isOnce(timer.repeat) && dayjs.utc(`${timer.date} ${timer.time}`).isBefore(dayjs())
    if (isPast) timer.enabled = false
    const { id, enabled, attrs } = timer
    const local = isOnce(timer.repeat) ? singleTimes(timer) : repeatingTimes(timer)
    return { id, enabled, attrs, ...local, timeText: formatClock(local.time), originalData: timer }
  })
  return items.sort((a, b) => a.firstRunTime - b.firstRunTime)
}
