import dayjs from 'dayjs'
import { locale } from '@/platform/locale'
import { formatDay, formatMoment, formatTime } from './formatDate'
import { setLocale } from './translate'

beforeEach(() => jest.useFakeTimers({ now: dayjs('2027-01-02 09:00').valueOf() }))
afterEach(() => {
  setLocale('en')
  jest.useRealTimers()
  jest.restoreAllMocks()
})

test.each([
  ['en', true, 'Dec 27, 2026', '1:05 PM', 'Jan 2, 12:20 AM'],
  ['en', false, 'Dec 27, 2026', '13:05', 'Jan 2, 00:20'],
  ['zh', false, '2026年12月27日', '13:05', '1月2日 00:20'],
  ['zh', true, '2026年12月27日', '下午1:05', '1月2日 上午12:20'],
  ['th', false, '27 ธ.ค. 2026', '13:05', '2 ม.ค. 00:20'],
])('%s, with a 12-hour clock: %s', (code, hour12, day, time, moment) => {
  setLocale(code)
  jest.spyOn(locale, 'current').mockReturnValue({ ...locale.current(), hour12 })
  const [earlier, today] = [dayjs('2026-12-27 13:05'), dayjs('2027-01-02 00:20')]
  expect([formatDay(earlier), formatTime(earlier), formatMoment(today)]).toEqual([day, time, moment])
})

test('an invalid date gives an empty text', () => expect(formatDay(dayjs('soon'))).toBe(''))
