import dayjs from 'dayjs'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { UserInfo } from '@/services/account/types'

/** An option of a profile field: its text key, and its number on the server. */
export interface ProfileOption {
  key: TextKey
  value: number
}

export const IDENTITY_DATA = { MOM: 1, DAD: 2, OTHER: 3 }
export const IDENTITY_OPTIONS: ProfileOption[] = [
  { key: 'PROFILE_IDENTITY_MOM', value: IDENTITY_DATA.MOM },
  { key: 'PROFILE_IDENTITY_DAD', value: IDENTITY_DATA.DAD },
  { key: 'PROFILE_IDENTITY_OTHER', value: IDENTITY_DATA.OTHER },
]

/** Offered only by the profile setup after registration. */
const OTHER_GUARDIAN: ProfileOption = { key: '其他监护人', value: 4 }

const isThere = (value: unknown) => value !== undefined && value !== null && value !== ''

/** Compares identities by number: some come as strings. */
export const matchIdentity = (a: unknown, b: unknown) => isThere(a) && isThere(b) && Number(a) === Number(b)

export const getIdentityOption = (identity: unknown) =>
  [...IDENTITY_OPTIONS, OTHER_GUARDIAN].find(({ value }) => matchIdentity(value, identity))

/** Text for an identity. One that the app doesn't know shows as its number. */
export function identityText(identity: unknown) {
  if (!isThere(identity)) return translate('NOT_SET')
  const option = getIdentityOption(identity)
  return option ? translate(option.key) : String(identity)
}

/** A phone number with its middle digits hidden. */
export function maskedPhone(mobile: unknown) {
  const number = typeof mobile === 'string' ? mobile.trim() : ''
  return number.length < 11 ? number : `${number.slice(0, 3)}****${number.slice(-4)}`
}

/** Year, month and day on the wheels: the person's birthday, else today. */
export function birthdayWheels({ birthday }: UserInfo) {
  const day = dayjs(birthday)
  return (day.isValid() ? day : dayjs()).format('YYYY-MM-DD').split('-')
}
