/*
 * Offers the notification setting and the emergency contacts as one store, but holds no data
 * itself. Getters read from the `messages` and `contact` stores and edits are handed on to them,
 * so a change shows here once those stores have it. `homes` tells which home's contacts to load
 * and where a new one belongs.
 */
import { makeAutoObservable } from 'mobx'
import type { RequestResult } from '@/services/request/types'
import type { EmergencyContact } from '@/services/rest/contacts'
import type { RootStores } from './registry'

interface Switches {
  appNotiSwitch: boolean
  phoneMessageSwitch: boolean
  phoneSwitch: boolean
  noDisturbSwitch: boolean
  jgDoNotDisturb: boolean
}

/**
 * A phone without `id` is a new contact.
 */
type Phone = Pick<EmergencyContact, 'mobile' | 'name'> & { id?: number; areaCode: string }

/** How the user is notified of alarms: part of the notification setting, and the home's emergency contacts. */
export class AlarmPushStore {
  readonly #stores: RootStores

  constructor(stores: RootStores) {
    this.#stores = stores
    // `autoBind` lets methods be passed on as bare callbacks.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get appNotiSwitch() {
    return this.#stores.messages.notifiSwitch
  }
  /**
   * A field that the setting lacks reads as off, and a missing hour as 0.
   */
  get noDisturbSwitch() {
    return this.#stores.messages.setting.doNotDisturb ?? false
  }
  get beginHour() {
    return this.#stores.messages.setting.beginHour ?? 0
  }
  get endHour() {
    return this.#stores.messages.setting.endHour ?? 0
  }
  get phoneMessageSwitch() {
    return this.#stores.messages.setting.smsNotice ?? false
  }
  get phoneSwitch() {
    return this.#stores.messages.setting.callNotice ?? false
  }
  get concatList() {
    return this.#stores.contact.data
  }

  getContacts() {
    return this.#stores.contact.getContactList(this.#stores.homes.current)
  }
  getAlarmSetting() {
    return this.#stores.messages.getSetting()
  }

  /** Resolves when the server has answered. */
  editNotiSwitch(change: Partial<Switches>) {
    // Only given fields are sent, so the others aren't overwritten. The test is against
    // `undefined` because false is a real change: `{ appNotiSwitch: false }` sends false for all
    // four message kinds and nothing else.
    const { appNotiSwitch: on, phoneMessageSwitch, phoneSwitch, noDisturbSwitch, jgDoNotDisturb } = change
    return this.#stores.messages.saveSetting({
      ...(on !== undefined && { alarmMsg: on, deviceMsg: on, errorMsg: on, linkMsg: on }),
      ...(phoneMessageSwitch !== undefined && { smsNotice: phoneMessageSwitch }),
      ...(phoneSwitch !== undefined && { callNotice: phoneSwitch }),
      ...(noDisturbSwitch !== undefined && { doNotDisturb: noDisturbSwitch }),
      ...(jgDoNotDisturb !== undefined && { jgDoNotDisturb }),
    })
  }
  editNoDisturbTime(beginHour: number, endHour: number) {
    return this.#stores.messages.saveSetting({ beginHour, endHour })
  }

  /** A contact keeps its name when none is given. */
  editOrAddContact({ id, ...phone }: Phone): Promise<RequestResult<unknown>> {
    const { contact, homes } = this.#stores
    if (id === undefined) return contact.addContact({ ...phone, homeId: homes.current })
    // The name comes from the loaded list, so the contacts should be loaded before an edit. `||`
    // makes an empty name count as none; for an id that isn't in the list, '' is sent.
    const known = this.concatList.find((one) => one.id === id)
    return contact.editContact({ ...phone, id, name: phone.name || known?.name || '' })
  }
  delete(id: number) {
    return this.#stores.contact.deleteContact(id)
  }
}
