/*
 * Checks the age texts against a clock that stands at 20 May 2024, 9:00 local time. The language
 * is Chinese during each test, as the expected texts are, and is set back to English afterwards
 * along with the real timers.
 */
import { setLocale } from '@/config/i18n/translate'
import { formatBabyAge, formatBabyAgeLabel, formatGrowthStage } from './age'

beforeEach(() => {
  setLocale('zh')
  jest.useFakeTimers({ now: new Date(2024, 4, 20, 9) })
})
afterEach(() => {
  setLocale('en')
  jest.useRealTimers()
})

test.each([
  ['2023-03-15', '1岁2个月'],
  ['2023-05-20', '1岁'],
  ['2024-04-01', '1个月'],
  ['2024-05-10', '10天'],
  ['2024-06-01', '0天'],
  ['soon', ''],
  [undefined, ''],
])('a baby born on %s is %s old', (birthday, age) => {
  expect(formatBabyAgeLabel(birthday)).toBe(age)
})

// From 31 January to 1 March, two months would end on 31 March, so one counts; it ends on 29
// February, which leaves 1 day.
test.each([
  ['2023-03-15', '2024-05-20', '14个月 5天'],
  ['2023-03-15', '2024-05-15', '14个月'],
  ['2024-01-31', '2024-02-29', '1个月'],
  ['2024-01-31', '2024-03-01', '1个月 1天'],
  ['2024-02-29 10:00:00', '2024-03-31 09:00:00', '1个月 1天'],
  ['2024-05-01', '2024-05-31 23:59:00', '30天'],
  ['2024-05-01 19:23:11', '2024-06-01 10:00:00', '30天'],
])('from %s to %s it is %s', (birthday, at, age) => {
  expect(formatGrowthStage(birthday, at)).toBe(age)
  expect(formatBabyAge(birthday, at)).toBe(age.replace(' ', ''))
})

test('a baby born on a leap day has its birthday on the last of February', () => {
  // Month 2 is March. The first year ends on 28 February 2025, and from there 28 March completes
  // another month, whereas 13 months counted from the 29th would end on 29 March.
  jest.setSystemTime(new Date(2025, 2, 28, 9))
  expect(formatBabyAgeLabel('2024-02-29')).toBe('1岁1个月')
})
