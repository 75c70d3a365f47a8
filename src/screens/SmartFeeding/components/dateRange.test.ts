/*
 * Checks the borders of periods against a clock that each test sets where the result depends on
 * the present. Times are compared as text without milliseconds, so an end of 23:59:59.999 reads as
 * 23:59:59. One group runs in a time zone where a day can begin at 01:00.
 */
import dayjs from 'dayjs'
import { inTimeZone } from '@/config/utils/inTimeZone'
import { type DateType, directionOf, periodOf, step, wholePeriod } from './dateRange'

const at = (text: string) => jest.useFakeTimers({ now: dayjs(text).valueOf() })
// Gives the real clock back, so that no test inherits the time set by another.
afterEach(() => jest.useRealTimers())
const shown = ({ start, end }: ReturnType<typeof periodOf>) =>
  [start, end].map((time) => time.format('MM-DD HH:mm:ss')).join(' to ')

// The current day is a Wednesday.
test.each([
  ['today', 0, '2024-03-06', '03-06 00:00:00 to 03-06 23:59:59', '03-06 00:00:00 to 03-06 23:59:59'],
  ['this week', 1, '2024-03-04', '03-03 00:00:00 to 03-06 14:05:00', '03-03 00:00:00 to 03-06 23:59:59'],
  ['a week before', 1, '2024-03-02', '02-25 00:00:00 to 03-02 23:59:59', '02-25 00:00:00 to 03-02 23:59:59'],
  ['this month', 2, '2024-03-01', '03-01 00:00:00 to 03-06 14:05:00', '03-01 00:00:00 to 03-06 23:59:59'],
  ['a leap month', 2, '2024-02-11', '02-01 00:00:00 to 02-29 23:59:59', '02-01 00:00:00 to 02-29 23:59:59'],
])('%s ends now when it is shown, and with the day when it is requested', (_name, type, day, now, whole) => {
  // Wednesday at 14:05 lies inside the current week and month, which `periodOf` therefore cuts off
  // there; a day is never cut, so its two expected texts are equal.
  at('2024-03-06 14:05')
  expect(shown(periodOf(type as DateType, dayjs(day)))).toBe(now)
  expect(shown(wholePeriod(type as DateType, dayjs(day)))).toBe(whole)
})

test('whether a period is earlier or later depends on its day, not on the time', () => {
  const noon = dayjs('2024-03-06 12:00')
  // 17:00 on the same day gives 0, although it is five hours later.
  expect(
    [noon.add(5, 'hour'), noon.subtract(1, 'day'), noon.add(40, 'day')].map((day) => directionOf(day, noon)),
  ).toEqual([0, -1, 1])
})

describe('where clocks go forward at midnight', () => {
  inTimeZone('Africa/Cairo')

  test('a day that begins at 01:00 ends before the next one', () => {
    at('2026-04-26 12:00')
    // The end is the next start less 1 ms. A next start of 01:00, one day after this one, would
    // put the end at 00:59:59 on 25 April.
    expect(shown(periodOf(0, dayjs('2026-04-24')))).toBe('04-24 01:00:00 to 04-24 23:59:59')
    expect(shown(periodOf(0, step(0, dayjs('2026-04-24'), 1)))).toBe('04-25 00:00:00 to 04-25 23:59:59')
  })
})
