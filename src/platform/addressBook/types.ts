export interface Person {
  id: string
  /** Empty, or the number itself, for somebody without a name. */
  name: string
  /** As they were typed, with or without a prefix. */
  phones: string[]
}

/** The phone's own address book. Needs the permission "contacts". */
export interface AddressBook {
  people(): Promise<Person[]>
}
