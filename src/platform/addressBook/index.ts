/*
 * Reads the contacts through expo-contacts, fetching just the names and numbers, and fills in an
 * empty name or list where one is missing.
 */
import { Contact, ContactField } from 'expo-contacts'
import type { AddressBook } from './types'

export const addressBook: AddressBook = {
  async people() {
    const all = await Contact.getAllDetails([ContactField.FULL_NAME, ContactField.PHONES])
    // `flatMap` drops a phone entry without a number, as the empty array adds nothing.
    return all.map(({ id, fullName, phones }) => ({
      id,
      name: fullName ?? '',
      phones: (phones ?? []).flatMap(({ number }) => number || []),
    }))
  },
}
