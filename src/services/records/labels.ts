import dayjs, { type Dayjs } from 'dayjs'
import { formatMonthDay, formatShortDay, formatTime } from '@/config/i18n/formatDate'
import { translate } from '@/config/i18n/translate'

/** `when` with the word for today or yesterday before it; undefined on other days. */
function withDayWord(date: Dayjs, when: string) {
  if (date.isSame(dayjs(), 'day')) return translate('今天 {{when}}', { when })
  if (date.isSame(dayjs().subtract(1, 'day'), 'day')) return translate('昨天 {{when}}', { when })
}

/** The heading over the records of a day. */
export const formatDateGroupLabel = (date: Dayjs) =>
  withDayWord(date, formatMonthDay(date)) ?? formatShortDay(date)

/** The time, with the word for today or yesterday before it. */
export const formatFeedRecordTime = (date: Dayjs) => {
  const when = formatTime(date)
  return withDayWord(date, when) ?? when
}

/** Weeks begin on Sunday in every language; those of dayjs depend on the language. */
export const startOfWeek = (date: Dayjs) => date.subtract(date.day(), 'day').startOf('day')
export const endOfWeek = (date: Dayjs) => date.add(6 - date.day(), 'day').endOf('day')

/** When the current day (0), week (1) or month (2) began. */
export const getDefaultStartTime = (dateType: number) => {
  const now = dayjs()
  return [now.startOf('day'), startOfWeek(now), now.startOf('month')][dateType] ?? now
}
