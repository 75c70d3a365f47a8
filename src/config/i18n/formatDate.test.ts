/*
 * Checks short dates across a change of year: on 2 January 2027, 27 December 2026 must show its
 * year, and Thai must write 2026, not its Buddhist year.
 */
import dayjs from 'dayjs'
import { formatDay, formatShortDay } from './formatDate'
import { setLocale } from './translate'

beforeEach(() => jest.useFakeTimers({ now: dayjs('2027-01-02 09:00').valueOf() }))
afterEach(() => {
  setLocale('en')
  jest.useRealTimers()
})

test.each([
  ['en', 'Dec 27, 2026', 'Jan 2'],
  ['zh', '2026年12月27日', '1月2日'],
  ['th', '27 ธ.ค. 2026', '2 ม.ค.'],
])('in %s', (code, ...expected) => {
  setLocale(code)
  expect(['2026-12-27 13:05', '2027-01-02 00:20'].map(formatShortDay)).toEqual(expected)
})

test('an invalid date gives an empty text', () => expect(formatDay(dayjs('soon'))).toBe(''))
