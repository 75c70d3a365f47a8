/*
 * Simulates the address book in a browser: it checks the simulated permission, then returns the
 * stored list or else the built-in contacts.
 */
import { statusOf } from '../browser/systemSettings'
import type { AddressBook, Person } from './types'

/** localStorage key of a JSON list that replaces the contacts below. */
const KEY = 'phone.addressBook'

/**
 * The name comes first, then any count of numbers; the last entry has none and gets an empty
 * `phones`.
 */
const defaultContacts: [name: string, ...phones: string[]][] = [
  ['外婆', '+86 138 0000 0066'],
  ['奶奶', '139-0000-0012'],
  ['陈医生', '(010) 8888 6666', '137 0000 0031'],
  ['月嫂王姐', '0086 136 0000 0045'],
  ['Aunt Rose', '+1 (541) 555-0166'],
  ['Dr. Okafor', '+44 (0)20 7946 0018'],
  ['13500000077', '13500000077'],
  ['楼下便利店'],
]

export const addressBook: AddressBook = {
  async people() {
    if (statusOf('contacts') !== 'granted')
      throw new Error('There is no permission to read the address book.')
    // A missing key is parsed as "null" and leads to the defaults, whereas a stored "[]" stays an
    // empty address book. Invalid JSON makes `people` reject.
    const own: Person[] | null = JSON.parse(localStorage.getItem(KEY) ?? 'null')
    // Ids count from 1 by position, so reordering the defaults changes them.
    return own ?? defaultContacts.map(([name, ...phones], at) => ({ id: `${at + 1}`, name, phones }))
  },
}
