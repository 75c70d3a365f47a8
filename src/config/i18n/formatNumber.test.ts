/*
 * Checks separators and rounding: 1784.5 becomes 1785, and a sum's floating-point remainder
 * vanishes at one decimal.
 */
import { formatNumber } from './formatNumber'
import { setLocale } from './translate'

afterEach(() => setLocale('en'))

test.each([
  ['en', '1,785', '75.3'],
  ['de', '1.785', '75,3'],
  ['ar', '1,785', '75.3'],
])('%s writes %s and %s', (code, large, sum) => {
  setLocale(code)
  expect([formatNumber(1784.5), formatNumber(37.6 + 37.70000000000001, 1)]).toEqual([large, sum])
})
