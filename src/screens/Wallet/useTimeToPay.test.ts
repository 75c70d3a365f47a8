/*
 * Checks how many seconds are left to pay an order, also when its date was written in another time
 * zone or the phone's clock is slow.
 */
import dayjs from 'dayjs'
import { secondsToPay } from './useTimeToPay'

// Each row has the hours ahead, the order's age in seconds and the expected rest, such as 1800 -
// 120 = 1680.
test.each([
  ['two minutes ago', 0, 120, 1680],
  ['two minutes ago, by servers seven hours ahead', 7, 120, 1680],
  ['a moment from now, by a phone whose clock is slow', 0, -3, 1803],
  ['more than half an hour ago, by servers seven hours ahead', 7, 1810, -10],
  ['more than an hour ago', 0, 3900, -2100],
])('the time to pay an order that was made %s', (_when, hoursAhead, age, left) => {
  // A fixed clock, so that no second passes between writing the date and reading it.
  jest.useFakeTimers({ now: new Date(2026, 0, 15, 13, 10) })
  const written = dayjs().add(hoursAhead, 'hour').subtract(age, 'second')
  expect(secondsToPay(written.format('YYYY-MM-DD HH:mm:ss'))).toBe(left)
})
