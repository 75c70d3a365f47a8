/*
 * Checks the parser and the validity check together, on numbers as people type them in several
 * countries. The first table lists spellings that must lead to one prefix and one national number,
 * the second lists input that must be rejected.
 */
import { isValidPhoneNumber, parsePhoneNumber } from './phoneNumber'

const china = { country: 'CN', phoneCode: '+86' }
const america = { country: 'US', phoneCode: '+1' }
const germany = { country: 'DE', phoneCode: '+49' }
const britain = { country: 'GB', phoneCode: '+44' }
const italy = { country: 'IT', phoneCode: '+39' }
/**
 * The prefix isn't the calling code +7, so results differ from it: "01 234 56 78" is completed to
 * +77012345678 and read as +7 and 7012345678.
 */
const kazakhstan = { country: 'KZ', phoneCode: '+77' }

// Italian landline numbers keep their leading 0, unlike the German, British, Japanese and French
// ones here.
test.each([
  ['+86 138 0000 0066', china, '+86', '13800000066'],
  ['138-0000-0066', china, '+86', '13800000066'],
  ['8613800000066', china, '+86', '13800000066'],
  ['008613800000066', china, '+86', '13800000066'],
  ['+1 (541) 555-0166', china, '+1', '5415550166'],
  ['+44 (0)20 7946 0018', china, '+44', '2079460018'],
  ['+86 138 0000 0066', america, '+86', '13800000066'],
  ['011 86 138 0000 0066', america, '+86', '13800000066'],
  ['1 503 555 0101', america, '+1', '5035550101'],
  ['\u202a(503) 555-0101\u202c', america, '+1', '5035550101'],
  ['0171 2345678', germany, '+49', '1712345678'],
  ['07911 123456', britain, '+44', '7911123456'],
  ['090-1234-5678', { country: 'JP', phoneCode: '+81' }, '+81', '9012345678'],
  ['06 12 34 56 78', { country: 'FR', phoneCode: '+33' }, '+33', '612345678'],
  ['02 3661 8300', italy, '+39', '0236618300'],
  ['347 123 4567', italy, '+39', '3471234567'],
  ['8 701 234 56 78', kazakhstan, '+7', '7012345678'],
  ['01 234 56 78', kazakhstan, '+7', '7012345678'],
])('%s, typed in %o, is read as %s %s', (text, here, areaCode, mobile) => {
  expect(parsePhoneNumber(text, here)).toEqual({ areaCode, mobile })
  expect(isValidPhoneNumber({ areaCode, mobile })).toBe(true)
})

test.each([
  ['13800000066', america],
  ['1380000006', china],
  ['13800000066 13900000012', china],
  ['120', china],
  ['+999 12', china],
  ['Rose', china],
  ['', china],
])('"%s", typed in %o, is no valid number', (text, here) => {
  // The parser returns an object even for "Rose" or empty text, so validity has to be asked
  // separately.
  expect(isValidPhoneNumber(parsePhoneNumber(text, here))).toBe(false)
})
