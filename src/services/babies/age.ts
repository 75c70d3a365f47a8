import { type TextKey, translate } from '@/config/i18n/translate'
import { dayjs } from '@/config/utils/zonedDates'

export type Day = string | Date | dayjs.Dayjs

/**
 * The same date and time in UTC. Days begin there at 00:00, while in some countries one begins at 01:00 when the clocks
 * change. Without `day` the result is invalid.
 */
export function asUtc(day?: Day) {
  const given = dayjs(day || '')
  const start = given.startOf('day')
  return dayjs.utc(start.format('YYYY-MM-DD')).add(given.diff(start))
}

/** Whole months by the calendar: from the 31st of January, one has passed on the last day of February. */
function monthsBetween(from: dayjs.Dayjs, to: dayjs.Dayjs) {
  const months = 12 * (to.year() - from.year()) + to.month() - from.month()
  return from.add(months, 'month').isAfter(to) ? months - 1 : months
}

/** How old a baby is now, such as "1岁2个月"; empty when the birthday can't be read. */
export function formatBabyAgeLabel(birthday?: Day) {
  const [born, now] = [asUtc(birthday), asUtc(new Date())]
  const totalMonths = monthsBetween(born, now)
  if (!(totalMonths > 0)) return formatGrowthStage(birthday)
  const years = Math.trunc(totalMonths / 12)
  const age = { years, months: monthsBetween(born.add(years, 'year'), now) }
  if (!years) return translate('{{months}}个月', age)
  return translate(age.months ? '{{years}}岁{{months}}个月' : '{{years}}岁', age)
}

/** `both` is the key of the text that has both months and days. */
function monthsAndDays(both: TextKey, birthday?: Day, at?: Day) {
  const [born, day] = [asUtc(birthday), asUtc(at ?? new Date())]
  if (!born.isValid()) return ''
  const months = Math.max(0, monthsBetween(born, day))
  const days = Math.max(0, day.diff(born.add(months, 'month'), 'day'))
  if (!months) return translate('{{days}}天', { days })
  return translate(days ? both : '{{months}}个月', { months, days })
}

/** How old a baby is, now or on another day, in months and days, such as "3个月 12天". */
export const formatGrowthStage = (birthday?: Day, at?: Day) =>
  monthsAndDays('{{months}}个月 {{days}}天', birthday, at)

/** As `formatGrowthStage`, but without the space, for vaccinations: "3个月12天". */
export const formatBabyAge = (birthday?: Day, at?: Day) =>
  monthsAndDays('{{months}}个月{{days}}天', birthday, at)
