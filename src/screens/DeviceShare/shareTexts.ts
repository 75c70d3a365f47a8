import dayjs from 'dayjs'
import { translate } from '@/config/i18n/translate'
import { type DeviceShareRecord, LONG_TIME_TEXT } from '@/services/rest/deviceShare'

/** What the user shares with others, or others with them. */
export type ShareType = 'MyShare' | 'Shared'

export const formatShareTime = (time?: string) =>
  time && time !== LONG_TIME_TEXT ? dayjs(time).format('YYYY-MM-DD') : translate('长期')

/** The period in which somebody may use an appliance. */
export const shareSpan = (start?: string, end?: string) =>
  `${start ? formatShareTime(start) + translate('TO') : ''}${formatShareTime(end)} ${translate('有效')}`

type Person = Pick<DeviceShareRecord, 'remark' | 'nickname' | 'mobile' | 'email'>

export const contactOf = ({ mobile, email }: Partial<Person>) => mobile || email || translate('未知用户')

/** The user's own name for somebody, else their nickname, phone number or e-mail address. */
export const shareUserDisplayName = (person: Person) =>
  person.remark.trim() || person.nickname?.trim() || contactOf(person)
