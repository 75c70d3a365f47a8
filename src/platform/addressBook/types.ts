export interface Person {
  id: string
  /** Empty, or the number itself, for a contact without a name. */
  name: string
  /** As they were typed, with or without a country code. */
  phones: string[]
}

/** The contacts in the phone's address book. Needs the permission "contacts". */
export interface AddressBook {
  people(): Promise<Person[]>
}
