import { parsePhoneNumberFromString } from 'libphonenumber-js'
import { translate } from '@/config/i18n/translate'
import { initialOf } from '@/config/utils/initial'
import type { Person } from '@/platform/addressBook/types'
import { AccountPatterns } from '@/services/account/patterns'
import { Toast } from '@/services/toast'

const OTHERS = '#'

export interface Listed {
  id: string
  name: string
  phone: string
}

/** Those who can be called, under the letters of their names; "#" is always last. Nobody at all gives no groups. */
export function byInitial(people: readonly Person[]) {
  if (!people.length) return []
  const groups = new Map<string, Listed[]>()
  for (const { id, name, phones } of people) {
    const [phone] = phones
    if (!phone) continue
    const own = name === phone ? '' : name
    const letter = initialOf(own)
    const key = /^[A-Z]$/.test(letter) ? letter : OTHERS
    const entry = { id, name: own, phone }
    const group = groups.get(key)
    if (group) group.push(entry)
    else groups.set(key, [entry])
  }
  const letters = [...groups.keys()].filter((key) => key !== OTHERS).sort()
  return [...letters, OTHERS].map((key) => ({ key, data: groups.get(key) ?? [] }))
}

interface PhoneNumber {
  areaCode: string
  mobile: string
}

/** A number as people read it: its prefix stands there unless it is the given one. */
export const written = ({ areaCode, mobile }: Partial<PhoneNumber>, here: string) =>
  (areaCode === here ? '' : (areaCode ?? '')) + (mobile ?? '')

/** A number as somebody has written it down: its own prefix, else the given one, and the digits to dial after it. */
export function dialled(phone: string, areaCode: string): PhoneNumber {
  const text = phone.trim().replace(/^00/, '+')
  const number = parsed(text, areaCode)
  if (number) return { areaCode: `+${number.countryCallingCode}`, mobile: `${number.nationalNumber}` }
  // A plus sign stays: a foreign number that can't be told from its prefix is not to be saved under another one.
  return { areaCode, mobile: text.replace(/[^\d+]/g, '') }
}

/** A number that was typed into a field; nothing, and a word about it, when it can't be one. */
export function typedPhone(text: string, areaCode: string) {
  const phone = dialled(text, areaCode)
  if (AccountPatterns.phone.test(phone.mobile)) return phone
  Toast.error(translate('INPUT_CORRECT_PHONE'))
}

function parsed(phone: string, areaCode: string) {
  try {
    return parsePhoneNumberFromString(phone, { defaultCallingCode: areaCode.replace('+', '') })
  } catch {
    // Accounts of some countries have a prefix that phones don't know.
    return parsePhoneNumberFromString(phone)
  }
}
