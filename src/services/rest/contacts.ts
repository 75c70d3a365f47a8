import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import { number, or, type ReadAs, readList, record, text } from '../request/readers'

type Id = string | number

/** Somebody who gets a text message or a phone call when something is wrong at home. */
export type EmergencyContact = ReadAs<typeof contact>
const contact = record(
  {
    id: number,
    name: or(text, ''),
    /** Digits only. */
    mobile: or(text, ''),
  },
  {
    homeId: number,
    /** Such as "+86". */
    areaCode: text,
  },
)

type Fields = Pick<EmergencyContact, 'name' | 'mobile' | 'areaCode'>

const CONTACTS = 'app/smart_home/emergency_contacts'
const call = callsTo('')

/** As the server sends them, for panels. */
export const rawContactList = (homeId: Id) => call('GET', `${CONTACTS}?homeId=${at(homeId)}`)
export const getContactList = (homeId: Id) => rawContactList(homeId).then(readList(contact))
export const addContact = ({ areaCode, homeId, name, mobile }: Fields & { homeId: Id }) =>
  call('POST', CONTACTS, { areaCode, homeId, name, mobile })
export const editContact = ({ areaCode, id, name, mobile }: Fields & { id: Id }) =>
  call('PUT', CONTACTS, { areaCode, id, name, mobile })
export const deleteContact = (ids: Id[]) => call('DELETE', CONTACTS, { ids })

// Contacts of a single device; the settings are its panel's own.
const ofDevice = (sno: string) => `app/device/device_contacts_setting/${at(sno)}`

export const getDeviceContacts = (sno: string) => call('GET', ofDevice(sno))
export const setDeviceContacts = (setting: { sno: string; [field: string]: unknown }) =>
  call('POST', ofDevice(setting.sno), setting)
