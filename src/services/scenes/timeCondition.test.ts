/*
 * Checks when a chosen time becomes a single date and when it repeats on days of the week, against
 * a clock set by each row.
 */
import { timerCondition } from './timeCondition'

beforeAll(() => jest.useFakeTimers())
afterAll(() => jest.useRealTimers())

test.each([
  ['the present minute counts as past, also at the turn of the year', [23, 59], '-1', { date: '2027-01-01' }],
  ['a later time is today', [23, 59], -1, { date: '2026-12-30' }, '2026-12-30T23:58:59'],
  ['without a choice it runs once', [0, 0], '', { date: '2027-01-01' }],
  ['days of the week need no date', [7, 0], '1,2,3,4,5', { repeat: '1,2,3,4,5' }],
  ['Sunday alone needs no date either', [7, 0], 0, { repeat: '0' }],
])('%s', (_, [hour, min], repeat, expected, now = '2026-12-31T23:59:30') => {
  // At 23:59:30 the time 23:59 isn't later than now, so the next day is taken, 2027-01-01.
  jest.setSystemTime(new Date(now))
  expect(timerCondition({ hour, min }, repeat)).toEqual({ type: 'TIMER', time: { hour, min }, ...expected })
})
