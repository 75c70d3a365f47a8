import dayjs from 'dayjs'
import { LONG_TIME_TEXT, normalizeShareExpiresTime } from '@/services/rest/deviceShare'

/** What others may do with an appliance, and for how long. */
export interface ShareSettings {
  longTerm: boolean
  /** Year, month and day of the last day; ignored with `longTerm`. */
  date: [string, string, string]
  /** "1": may only look; "2": may also control. */
  roleType: string
}

const partsOf = (day: string) => day.split('-') as ShareSettings['date']

const getDefaultValue = () => partsOf(dayjs().add(1, 'month').format('YYYY-MM-DD'))

export function settingsOf({
  roleType = 1,
  expiresTime,
}: {
  roleType?: number | string
  expiresTime?: string
}) {
  const longTerm = !expiresTime || expiresTime === LONG_TIME_TEXT
  const date = longTerm ? getDefaultValue() : partsOf(dayjs(expiresTime).format('YYYY-MM-DD'))
  return { longTerm, date, roleType: String(roleType) }
}

export const endOf = ({ longTerm, date }: ShareSettings) =>
  longTerm ? LONG_TIME_TEXT : normalizeShareExpiresTime(date.join('-'))
