import dayjs, { type Dayjs } from 'dayjs'
import { translate } from '@/config/i18n/translate'

/** Amounts, lines and spinners on all pages of records. */
export const TINT_COLOR = '#FF864E'

const partsOf = (date: Dayjs) => ({ year: date.year(), month: date.month() + 1, day: date.date() })

/** "2026年3月7日" */
export const formatDay = (date: Dayjs) => translate('{{year}}年{{month}}月{{day}}日', partsOf(date))

/** "3月7日" */
export const formatMonthDay = (date: Dayjs) => translate('{{month}}月{{day}}日', partsOf(date))

/** With the word for today or yesterday before it; nothing for other days. */
function near(date: Dayjs, when: string) {
  if (date.isSame(dayjs(), 'day')) return translate('今天 {{when}}', { when })
  if (date.isSame(dayjs().subtract(1, 'day'), 'day')) return translate('昨天 {{when}}', { when })
}

/** "3月7日", with the year when it isn't this one. */
export const formatShortDay = (date: Dayjs) =>
  date.isSame(dayjs(), 'year') ? formatMonthDay(date) : formatDay(date)

/** The heading over the records of a day. */
export const formatDateGroupLabel = (date: Dayjs) => near(date, formatMonthDay(date)) ?? formatShortDay(date)

/** Hours and minutes with "AM" or "PM", whatever the app's language calls them. */
export const formatRecordTime = (date: Dayjs) => date.locale('en').format('hh:mm A')

/** "02:05 PM", with the word for today or yesterday before it. */
export const formatFeedRecordTime = (date: Dayjs) => {
  const when = formatRecordTime(date)
  return near(date, when) ?? when
}

/** Weeks begin on Sunday in every language; the date library's own follow the language. */
export const startOfWeek = (date: Dayjs) => date.subtract(date.day(), 'day').startOf('day')
export const endOfWeek = (date: Dayjs) => date.add(6 - date.day(), 'day').endOf('day')

/** When the current day (0), week (1) or month (2) began. */
export const getDefaultStartTime = (dateType: number) => {
  const now = dayjs()
  return [now.startOf('day'), startOfWeek(now), now.startOf('month')][dateType] ?? now
}
