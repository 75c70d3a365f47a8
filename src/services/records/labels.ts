import dayjs, { type Dayjs } from 'dayjs'
import { formatMonthDay, formatShortDay } from '@/config/i18n/formatDate'
import { translate } from '@/config/i18n/translate'

/** `when` with the word for today or yesterday before it; undefined on other days. */
function withDayWord(date: Dayjs, when: string) {
  if (date.isSame(dayjs(), 'day')) return translate('今天 {{when}}', { when })
  if (date.isSame(dayjs().subtract(1, 'day'), 'day')) return translate('昨天 {{when}}', { when })
}

/** The heading over the records of a day. */
export const formatDateGroupLabel = (date: Dayjs) =>
  withDayWord(date, formatMonthDay(date)) ?? formatShortDay(date)

/** The time of a pumping, such as "14:05 PM", in every language. */
export const formatRecordTime = (date: Dayjs) => date.locale('en').format('HH:mm A')

/** The time of a feeding, such as "02:05 PM", in every language. */
export const formatFeedTime = (date: Dayjs) => date.locale('en').format('hh:mm A')

/** The time of a feeding, with the word for today or yesterday before it. */
export const formatFeedRecordTime = (date: Dayjs) => {
  const when = formatFeedTime(date)
  return withDayWord(date, when) ?? when
}

/** An amount of milk without the noise of binary fractions: 75.30000000000001 is "75.3". */
export const formatMilk = (amount: number) => String(Number(amount.toFixed(1)))

/** Weeks begin on Sunday in every language; those of dayjs depend on the language. */
export const startOfWeek = (date: Dayjs) => date.subtract(date.day(), 'day').startOf('day')
export const endOfWeek = (date: Dayjs) => date.add(6 - date.day(), 'day').endOf('day')

/** When the current day (0), week (1) or month (2) began. */
export const getDefaultStartTime = (dateType: number) => {
  const now = dayjs()
  return [now.startOf('day'), startOfWeek(now), now.startOf('month')][dateType] ?? now
}
