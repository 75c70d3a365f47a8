/*
 * Checks that slider heights give the expected values, and that the height of each such value
 * leads back to it.
 */
import { topOf, valueAt } from './VerticalValueSlider'

test.each([
  { range: { min: 30, max: 90, step: 5 }, share: 3 / 60, value: 35 },
  { range: { min: 30, max: 90, step: 5 }, share: 2 / 60, value: 30 },
  { range: { min: 0, max: 100, step: 30 }, share: 1, value: 90 },
  { range: { min: 40, max: 40 }, share: 0.5, value: 40 },
])('a column of $range filled to $share is $value', ({ range, share, value }) => {
  // 308 is the column's 320 less the minimum fill of 12.
  expect(valueAt(308 * (1 - share), range)).toBe(value)
  expect(valueAt(topOf(value, range), range)).toBe(value)
})
