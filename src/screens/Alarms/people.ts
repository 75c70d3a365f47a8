import { translate } from '@/config/i18n/translate'
import { FirstPinyin } from '@/config/utils/initial'
import type { Person } from '@/platform/addressBook/types'
import {
  isValidPhoneNumber,
  type PhoneCountry,
  type PhoneNumber,
  parsePhoneNumber,
} from '@/services/account/phoneNumber'
import { Toast } from '@/services/toast'

const OTHERS = '#'

export interface ListedPerson {
  id: string
  name: string
  phone: string
}

/** People with a phone number, grouped by initial; "#" is always the last group. An empty list gives no groups. */
export function byInitial(people: readonly Person[]) {
  if (!people.length) return []
  const groups = new Map<string, ListedPerson[]>()
  for (const { id, name, phones } of people) {
    const [phone] = phones
    if (!phone) continue
    const own = name === phone ? '' : name
    const letter = FirstPinyin(own)
    const key = /^[A-Z]$/.test(letter) ? letter : OTHERS
    const entry = { id, name: own, phone }
    const group = groups.get(key)
    if (group) group.push(entry)
    else groups.set(key, [entry])
  }
  const letters = [...groups.keys()].filter((key) => key !== OTHERS).sort()
  return [...letters, OTHERS].map((key) => ({ key, data: groups.get(key) ?? [] }))
}

/** A phone number for people to read: its country prefix is left out if it is `here`. */
export const formatPhone = ({ areaCode, mobile }: Partial<PhoneNumber>, here: string) =>
  (areaCode === here ? '' : (areaCode ?? '')) + (mobile ?? '')

/** Reads a typed phone number; when it can't be one, shows a hint and gives nothing. */
export function typedPhone(text: string, here: PhoneCountry) {
  const phone = parsePhoneNumber(text, here)
  // Mobile numbers in China have eleven digits, and new ranges of them come into use before the phone library has them.
  const isChinese = phone.areaCode === '+86' && phone.mobile.length === 11
  if (isChinese || isValidPhoneNumber(phone)) return phone
  Toast.error(translate('INPUT_CORRECT_PHONE'))
}
