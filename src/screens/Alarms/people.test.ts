/*
 * Checks how byInitial groups a mixed list, a list with nothing for "#", and an empty one.
 */
import { byInitial } from './people'

test('people are grouped by initial, Chinese names by their pronunciation; those without a number are left out', () => {
  const person = (name: string, ...phones: string[]) => ({ id: name, name, phones })
  const people = [
    person('王姐', '1'),
    person('rose', '2', '3'),
    person('阿姨', '4'),
    person('135', '135'),
    person('Shop'),
    person('Wanda', '5'),
  ]
  // Joins name and number: 'rose2' shows that only the first number counts, and '135' that a name
  // equal to its number is emptied.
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
