/*
 * Follows typed text through both steps, from what the field shows to the amount that is saved.
 */
import { typedNumber } from '@/config/utils/typedNumber'
import { amountOf } from './amount'

test.each([
  ['007', '7', 7],
  ['0', '0', 0],
  ['', '', undefined],
  ['1234', '123', 123],
  [' 80 ml', '80', 80],
  ['12,5', '12,5', 13],
  ['12.54', '12.5', 13],
  [',', ',', undefined],
])('typing "%s" shows "%s" and means %s ml', (typed, shown, amount) => {
  const text = typedNumber(typed, 3)
  expect(text).toBe(shown)
  expect(amountOf(text)).toBe(amount)
})

// "121" is how 120.6 is shown, so it counts as unchanged; "120" is an edit.
test('an amount that wasn’t changed keeps its decimals', () => {
  expect([amountOf('121', 120.6), amountOf('120', 120.6), amountOf('', 120.6)]).toEqual([
    120.6,
    120,
    undefined,
  ])
})
