/*
 * Checks the day count, the rounding of measures and the test for dates before birth, with Chinese
 * texts. The last block repeats the day arithmetic in a time zone where a day can lack its first
 * hour.
 */
import { setLocale } from '@/config/i18n/translate'
import { inTimeZone } from '@/config/utils/inTimeZone'
import { formatGrowthStage } from './age'
import { formatDayCount, formatDecimalValue, isMeasureDateBeforeBirthday } from './growth'

beforeEach(() => setLocale('zh'))
afterEach(() => setLocale('en'))

// The first day is 1, so 1 to 10 May gives 9 + 1 = 10. A date before the start is raised to 1.
test.each([
  ['2024-05-01 08:00:00', '2024-05-01', '第 1 天'],
  ['2024-05-01', '2024-05-10', '第 10 天'],
  ['2024-05-01', '2024-04-20', '第 1 天'],
  ['', '2024-05-10', ''],
  ['2024-05-01', undefined, ''],
])('counted from %s, %s is the day "%s"', (start, date, day) => {
  expect(formatDayCount(start, date)).toBe(day)
})

// 7.96 becomes "8.0" and then "8"; 3.5 with two decimals becomes "3.50" and then "3.5". Empty text
// converts to 0, while null is kept from doing so.
test.each([
  [3, 1, '3'],
  [7.96, 1, '8'],
  [3.25, 1, '3.3'],
  [3.5, 2, '3.5'],
  [3.05, 2, '3.05'],
  [0.125, 2, '0.13'],
  [10, 0, '10'],
  ['', 1, '0'],
  ['abc', 1, '--'],
  [null, 1, '--'],
])('%s with %s decimals reads %s', (value, digits, text) => {
  expect(formatDecimalValue(value, digits)).toBe(text)
})

test.each([
  ['2024-05-01 19:00:00', '2024-05-01', false],
  ['2024-05-01 19:00:00', '2024-04-30', true],
  ['', '2024-04-30', false],
  ['2024-05-01', 'soon', false],
])('born on %s, measured on %s: too early is %s', (birthday, date, isEarly) => {
  expect(isMeasureDateBeforeBirthday(birthday, date)).toBe(isEarly)
})

// 8 September 2024 begins there at 01:00, so only 23 hours separate its start from the next
// midnight. Measured locally, that would be 0 whole days.
describe('where clocks go forward at midnight', () => {
  inTimeZone('America/Santiago')

  test.each([
    ['2024-09-09', '第 2 天', '1天'],
    ['2024-10-08', '第 31 天', '1个月'],
  ])('born on such a day, on %s it is the %s and %s old', (date, count, age) => {
    expect([formatDayCount('2024-09-08', date), formatGrowthStage('2024-09-08', date)]).toEqual([count, age])
  })
})
