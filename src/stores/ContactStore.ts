import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { isLoggedIn } from '@/config/globals'
import * as api from '@/services/rest/contacts'
import { LatestAnswer } from './latestAnswer'
import type { RootStores } from './registry'

type Contact = api.EmergencyContact

/** The emergency contacts of the current home, and the one that is being edited. */
export class ContactStore {
  data: Contact[] = []
  /** Without an `id` it is a new contact. */
  edit: Partial<Contact> = {}

  readonly #stores: RootStores
  readonly #lists = new LatestAnswer()

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { data: observableRef, edit: observableRef }, { autoBind: true })
    reaction(
      () => stores.homes.current,
      (homeId) => {
        // Answers for the former home that are still to come are dropped.
        this.#lists.beginRequest(homeId)
        runInAction(() => {
          this.data = []
        })
        if (homeId && isLoggedIn()) void this.getContactList(homeId)
      },
    )
  }

  resetAccount() {
    this.data = []
    this.edit = {}
  }

  async getContactList(homeId: number) {
    const isLatest = this.#lists.beginRequest(homeId)
    const answer = await api.getContactList(homeId)
    runInAction(() => {
      if (answer.success && answer.data && isLatest()) this.data = answer.data
    })
    return answer
  }

  queryContactList = api.getContactList

  async addContact(contact: Parameters<typeof api.addContact>[0]) {
    const answer = await api.addContact(contact)
    const homeId = Number(contact.homeId)
    if (answer.success && homeId === this.#stores.homes.current) void this.getContactList(homeId)
    return answer
  }

  editContact = api.editContact

  deleteContact(id: number) {
    return api.deleteContact([id])
  }

  /** Begins to edit a contact, or a new one. */
  pushEditContact(contact?: Partial<Contact> | null) {
    this.edit = { ...contact }
  }

  updateEditContant(fields: Partial<Contact>) {
    this.edit = { ...this.edit, ...fields }
  }

  clearEditData() {
    this.edit = {}
  }
}
