import { translate } from '@/config/i18n/translate'
import { formattingNum } from '@/config/utils/text'
import type { TimeOfDay } from './types'

/** The week as scenes count it. The ids are keys of texts. */
export const REPEAT_TYPES = [
  { id: '周日', value: 'sun' },
  { id: '周一', value: 'mon' },
  { id: '周二', value: 'tue' },
  { id: '周三', value: 'wed' },
  { id: '周四', value: 'thu' },
  { id: '周五', value: 'fri' },
  { id: '周六', value: 'sat' },
] as const

type Repeat = string | number | null

/** The servers' days as places in the week, joined by commas. */
export const sceneApiRepeatToRepeatString = (days?: unknown[] | null) =>
  (days ?? []).map((day) => REPEAT_TYPES.findIndex(({ value }) => value === String(day))).join(',')

/** The way back. What starts once has no days. */
export const toApiRepeat = (repeat?: Repeat) =>
  String(repeat ?? '')
    .split(',')
    .flatMap((place) => (place && REPEAT_TYPES[Number(place)]?.value) || [])

/** Keys of the texts that tell of the days. */
export function getRepeatString(repeat?: Repeat): string[] {
  const places = String(repeat ?? '').split(',')
  const has = (...days: string[]) =>
    days.length === places.length && days.every((day) => places.includes(day))
  if (['', '-1'].includes(places.join())) return ['ONCE']
  if (places.length === REPEAT_TYPES.length) return ['EVERY_DAY']
  if (has('1', '2', '3', '4', '5')) return ['WORKING_DAYS']
  if (has('0', '6')) return ['WEEKENDS']
  return places.flatMap((place) => REPEAT_TYPES[Number(place)]?.id ?? [])
}

/** The days as people read them. */
export const repeatText = (repeat?: Repeat) =>
  getRepeatString(repeat)
    .map((key) => translate(key))
    .join(' ')

/** "HH:mm" */
export const getTimeString = ({ hour, min }: TimeOfDay) => `${formattingNum(hour)}:${formattingNum(min)}`
