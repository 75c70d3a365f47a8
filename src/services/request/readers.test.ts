/*
 * Checks how the readers convert and reject values, through one sample record that `readList` and
 * `readData` apply to whole answers. `baby` mixes needed and optional fields, so the cases show
 * which bad values merely drop a field and which drop the entry.
 */
import { date, filled, flag, listOf, number, or, readData, readList, record, text } from './readers'

const baby = record(
  { id: number, name: or(text, '') },
  {
    birthday: text,
    seen: date,
    weight: number,
    isBorn: flag,
    doses: listOf(number),
    doctor: record({ phone: filled }),
  },
)
const listed = (data: unknown) => readList(baby)({ success: true, code: 200, data })

// The id 1790000000000000001 is above 2^53 - 1, so converting it would change its digits; it stays
// a text. The date is built in local time, as `date` formats it, so the case holds in any time
// zone.
test.each<[string, unknown, unknown]>([
  ['numbers as texts', { id: '7', weight: '3.5' }, { id: 7, name: '', weight: 3.5 }],
  ['texts as numbers', { id: 7, name: 12, birthday: 2026 }, { id: 7, name: '12', birthday: '2026' }],
  [
    'a time as a number',
    { id: 7, seen: new Date(1995, 2, 12, 23, 30).getTime() },
    { id: 7, name: '', seen: '1995-03-12 23:30:00' },
  ],
  ['flags as numbers', { id: 7, isBorn: 0 }, { id: 7, name: '', isBorn: false }],
  ['an id too long for a number', { id: '1790000000000000001' }, { id: '1790000000000000001', name: '' }],
  ['null fields', { id: 7, name: null, birthday: null, doses: null }, { id: 7, name: '' }],
  ['values of the wrong type', { id: 7, name: {}, birthday: [], weight: '3kg' }, { id: 7, name: '' }],
  ['invalid entries of a list', { id: 7, doses: [1, null, {}, '2'] }, { id: 7, name: '', doses: [1, 2] }],
  ['an invalid nested record', { id: 7, doctor: { phone: '' } }, { id: 7, name: '' }],
  ['fields without a reader', { id: 7, extra: { a: null } }, { id: 7, name: '', extra: { a: null } }],
])('%s', (_name, entry, read) => {
  expect(listed([entry]).data).toEqual([read])
})

test('invalid entries are left out, and anything but a list is a failure', () => {
  // Each of these lacks a readable id: '' is not taken as 0, and 'x' gives NaN.
  const odd = [null, undefined, 7, 'x', [], {}, { id: null }, { id: '' }, { id: {} }, { id: 'x' }]
  expect(listed([...odd, { id: 1, name: 'Mia' }])).toEqual({
    success: true,
    code: 200,
    data: [{ id: 1, name: 'Mia' }],
  })
  expect(listed(null)).toMatchObject({ success: true, data: [] })
  for (const data of [{}, 'x', 7]) expect(listed(data)).toEqual({ success: false, code: 1, data: {} })
  // An array is no record, so the success turns into a failure.
  expect(readData(baby)({ success: true, data: [] })).toMatchObject({ success: false })
  const refusal = { success: false, code: 504, message: 'no', data: {} }
  // A failed answer passes through unread and keeps its own code and message.
  expect(readList(baby)(refusal)).toEqual(refusal)
})
