import dayjs from 'dayjs'
import type { UserInfo } from '@/services/account/types'

const IDENTITIES = [
  { value: 1, textKey: 'PROFILE_IDENTITY_MOM' },
  { value: 2, textKey: 'PROFILE_IDENTITY_DAD' },
  { value: 3, textKey: 'PROFILE_IDENTITY_OTHER' },
]

/** What a person is to the baby; the server also knows kinds that the app doesn't offer. */
export function identityText(identity: unknown, translate: (key: string) => string) {
  if (identity === undefined || identity === null || identity === '') return translate('NOT_SET')
  const known = IDENTITIES.find(({ value }) => value === Number(identity))
  return known ? translate(known.textKey) : String(identity)
}

/** A number as others may read it over the shoulder. */
export function maskedPhone(mobile: unknown) {
  const number = typeof mobile === 'string' ? mobile.trim() : ''
  return number.length < 11 ? number : `${number.slice(0, 3)}****${number.slice(-4)}`
}

/** Year, month and day on the wheels: the person's birthday, else today. */
export function birthdayWheels({ birthday }: UserInfo) {
  const day = dayjs(birthday)
  return (day.isValid() ? day : dayjs()).format('YYYY-MM-DD').split('-')
}
