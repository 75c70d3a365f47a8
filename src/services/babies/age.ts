import dayjs from 'dayjs'
import { translate } from '@/config/i18n/translate'

export type Day = string | Date | dayjs.Dayjs

/** What is missing is no day. */
export const read = (day?: Day) => dayjs(day || '')

/** How old a baby is now, such as "1岁2个月"; empty when the birthday can't be read. */
export function formatBabyAgeLabel(birthday?: Day) {
  const [born, now] = [read(birthday), dayjs()]
  const months = now.diff(born, 'month')
  if (!(months > 0)) return formatGrowthStage(birthday)
  const age = { years: Math.trunc(months / 12), months: months % 12 }
  if (!age.years) return translate('{{months}}个月', age)
  return translate(age.months ? '{{years}}岁{{months}}个月' : '{{years}}岁', age)
}

/** `both` is the text for months and days. */
function monthsAndDays(both: string, birthday?: Day, at?: Day) {
  const [born, day] = [read(birthday), dayjs(at)]
  if (!born.isValid()) return ''
  const months = Math.max(0, day.diff(born, 'month'))
  const days = Math.max(0, day.diff(born.add(months, 'month'), 'day'))
  if (!months) return translate('{{days}}天', { days })
  return translate(days ? both : '{{months}}个月', { months, days })
}

/** How old a baby is, now or on another day, in months and days, such as "3个月 12天". */
export const formatGrowthStage = (birthday?: Day, at?: Day) =>
  monthsAndDays('{{months}}个月 {{days}}天', birthday, at)

/** The same for vaccinations, which leave no gap: "3个月12天". */
export const formatBabyAge = (birthday?: Day, at?: Day) =>
  monthsAndDays('{{months}}个月{{days}}天', birthday, at)
