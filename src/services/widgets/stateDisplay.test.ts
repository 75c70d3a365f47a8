import { stateDisplay } from './stateDisplay'

/**
 * Further conditions join the same face, so all of them have to hold.
 */
const when = (opt: string, value: unknown, ...more: object[]) => ({ conditions: [{ opt, value }, ...more] })
/**
 * The device counts as online, so a card without text or picture falls back to the icon 'on'.
 */
const face = (content: object[], value: unknown, more = {}) =>
  stateDisplay(
    { icon: 'on', offlineIcon: 'off', mac: 'A', productKey: 'p', id: 1, content, ...more } as never,
    value,
    true,
    (key) => `<${key}>`,
  )

// In the third case 5 fails `< 3` but passes `!= 9`, which gives B. In the second, '1' and true
// both compare as 1.
test.each([
  ['the value itself', [{ ...when('>=', 20), text: '{value}' }], 25, { text: 25 }],
  ['a text of the product', [{ ...when('==', '1'), text: 'HOT' }], true, { text: '<HOT>' }],
  [
    'the first that matches',
    [
      { ...when('<', 3), text: 'A' },
      { ...when('!=', 9), text: 'B' },
    ],
    5,
    { text: '<B>' },
  ],
  ['a picture', [{ ...when('=', 'idle'), image: 'sleeps' }], 'idle', { image: 'sleeps', text: undefined }],
  ['all conditions', [{ ...when('>', 9, { opt: '<', value: 20 }), text: 'A' }], 5, { image: 'on' }],
  ['a text in spite of an unknown operator', [{ ...when('constructor', 1), text: 'A' }], 5, { text: '<A>' }],
  ['nothing without conditions', [{ conditions: [], text: 'A' }], 5, { image: 'on' }],
  [
    'nothing for a missing value',
    [
      { ...when('<', 3), text: 'A' },
      { ...when('!=', true), text: 'OFF' },
    ],
    undefined,
    { image: 'on' },
  ],
])('a card shows %s', (_what, content, value, shown) => {
  expect(face(content, value)).toMatchObject(shown)
})

test('a number is shown without any condition, and a date has the time as its caption', () => {
  expect(face([], undefined, { type: 'Number' })).toMatchObject({ text: 0, image: undefined })
  const clock = { ...when('==', 1), text: '{value}', formatTitle: { type: 'Date' } }
  expect(face([clock], 1, { title: { text: 'TIME' } }).caption).toMatch(/^\d\d:\d\d$/)
})
