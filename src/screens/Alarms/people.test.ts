import { byInitial, dialled, written } from './people'

test.each([
  ['+86 138 0000 0066', '+86', '+86', '13800000066'],
  ['138-0000-0066', '+86', '+86', '13800000066'],
  ['8613800000066', '+86', '+86', '13800000066'],
  ['008613800000066', '+86', '+86', '13800000066'],
  ['+1 (541) 555-0166', '+86', '+1', '5415550166'],
  ['+44 (0)20 7946 0018', '+86', '+44', '2079460018'],
  ['07700 900123', '+44', '+44', '7700900123'],
  ['01701234567', '+49', '+49', '1701234567'],
  ['15035550101', '+1', '+1', '5035550101'],
  ['+86 138 0000 0066', '+1', '+86', '13800000066'],
  ['120', '+86', '+86', '120'],
  ['+999 12', '+86', '+86', '+99912'],
  ['701 234 5678', '+77', '+77', '7012345678'],
  ['+7 701 234 5678', '+77', '+7', '7012345678'],
])('%s in an address book of %s is %s %s', (phone, here, areaCode, mobile) => {
  const number = { areaCode, mobile }
  expect(dialled(phone, here)).toEqual(number)
  expect(dialled(written(number, here), here)).toEqual(number)
})

test('people stand under the sound of their names, those without a number not at all', () => {
  const person = (name: string, ...phones: string[]) => ({ id: name, name, phones })
  const people = [
    person('王姐', '1'),
    person('rose', '2', '3'),
    person('阿姨', '4'),
    person('135', '135'),
    person('Shop'),
    person('Wanda', '5'),
  ]
  const shown = byInitial(people).map(({ key, data }) => [
    key,
    ...data.map(({ name, phone }) => name + phone),
  ])
  expect(shown).toEqual([
    ['A', '阿姨4'],
    ['R', 'rose2'],
    ['W', '王姐1', 'Wanda5'],
    ['#', '135'],
  ])
  expect(byInitial([person('Ann', '1')]).at(-1)).toEqual({ key: '#', data: [] })
  expect(byInitial([])).toEqual([])
})
