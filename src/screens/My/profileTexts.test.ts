/*
 * Checks how raw profile values turn into display text, including unusual input.
 */
import { identityText, maskedPhone } from './profileTexts'

// The third number has 10 characters, one short of being masked.
test.each([
  ['+8613800000001', '+86****0001'],
  [' 13800000001 ', '138****0001'],
  ['1380000000', '1380000000'],
  [13800000001, ''],
])('the number %p is shown as %p', (mobile, shown) => {
  expect(maskedPhone(mobile)).toBe(shown)
})

test.each([
  ['2', 'Dad'],
  [4, 'Other guardian'],
  [5, '5'],
  [undefined, 'Not set'],
  ['', 'Not set'],
])('the identity %p is shown as %p', (identity, shown) => {
  expect(identityText(identity)).toBe(shown)
})
