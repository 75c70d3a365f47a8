import dayjs, { type Dayjs } from 'dayjs'
import { translate } from '@/config/i18n/translate'

/** Amounts, lines and spinners on all pages of records. */
export const TINT_COLOR = '#FF864E'

const partsOf = (date: Dayjs) => ({ year: date.year(), month: date.month() + 1, day: date.date() })

/** "2026年3月7日" */
export const formatDay = (date: Dayjs) => translate('{{year}}年{{month}}月{{day}}日', partsOf(date))

/** "3月7日", and the year when it isn't this one. */
const dayName = (date: Dayjs) =>
  date.isSame(dayjs(), 'year') ? translate('{{month}}月{{day}}日', partsOf(date)) : formatDay(date)

const isToday = (date: Dayjs) => date.isSame(dayjs(), 'day')
const isYesterday = (date: Dayjs) => date.isSame(dayjs().subtract(1, 'day'), 'day')

/** The heading over the records of a day. */
export const formatDateGroupLabel = (date: Dayjs) => {
  const [month, day] = [date.month() + 1, date.date()]
  const when = translate('{{month}}月{{day}}日', { month, day })
  if (isToday(date)) return translate('今天 {{when}}', { when })
  return isYesterday(date) ? translate('昨天 {{when}}', { when }) : dayName(date)
}

/** Hours and minutes with "AM" or "PM", whatever the app's language calls them. */
const clock = (date: Dayjs, format: string) => date.locale('en').format(format)

/** "14:05 PM" */
export const formatRecordTime = (date: Dayjs) => clock(date, 'HH:mm A')

/** "02:05 PM", with the word for today or yesterday before it. */
export const formatFeedRecordTime = (date: Dayjs) => {
  const when = clock(date, 'hh:mm A')
  if (isToday(date)) return translate('今天 {{when}}', { when })
  return isYesterday(date) ? translate('昨天 {{when}}', { when }) : when
}

/** Weeks begin on Sunday in every language; the date library's own follow the language. */
export const startOfWeek = (date: Dayjs) => date.subtract(date.day(), 'day').startOf('day')
export const endOfWeek = (date: Dayjs) => date.add(6 - date.day(), 'day').endOf('day')

/** When the current day (0), week (1) or month (2) began. */
export const getDefaultStartTime = (dateType: number) => {
  const now = dayjs()
  return [now.startOf('day'), startOfWeek(now), now.startOf('month')][dateType] ?? now
}
