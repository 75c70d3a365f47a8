import { identityText, maskedPhone } from './profileTexts'

test.each([
  ['+8613800000001', '+86****0001'],
  [' 13800000001 ', '138****0001'],
  ['1380000000', '1380000000'],
  [13800000001, ''],
])('the number %p is shown as %p', (mobile, shown) => {
  expect(maskedPhone(mobile)).toBe(shown)
})

test.each([
  ['2', 'PROFILE_IDENTITY_DAD'],
  [4, '其他监护人'],
  [5, '5'],
  [undefined, 'NOT_SET'],
  ['', 'NOT_SET'],
])('the identity %p is shown as %p', (identity, shown) => {
  expect(identityText(identity, (key) => key)).toBe(shown)
})
