import { type TextKey, translateAll } from '@/config/i18n/translate'
import { formattingNum } from '@/config/utils/text'
import type { TimeOfDay } from './types'

/** The days of the week, from Sunday on. The ids are text keys. */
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

/** Turns the server's days into indices of `REPEAT_TYPES`, joined by commas. */
export const sceneApiRepeatToRepeatString = (days?: unknown[] | null) =>
  (days ?? []).map((day) => REPEAT_TYPES.findIndex(({ value }) => value === String(day))).join(',')

/** Turns indices of `REPEAT_TYPES` into the server's days; none for a scene that starts once. */
export const toApiRepeat = (repeat?: Repeat) =>
  String(repeat ?? '')
    .split(',')
    .flatMap((place) => (place && REPEAT_TYPES[Number(place)]?.value) || [])

/** Text keys for the days. */
export function getRepeatString(repeat?: Repeat): TextKey[] {
  const places = String(repeat ?? '').split(',')
  const has = (...days: string[]) =>
    days.length === places.length && days.every((day) => places.includes(day))
  if (['', '-1'].includes(places.join())) return ['ONCE']
  if (places.length === REPEAT_TYPES.length) return ['EVERY_DAY']
  if (has('1', '2', '3', '4', '5')) return ['WORKING_DAYS']
  if (has('0', '6')) return ['WEEKENDS']
  return places.flatMap((place) => REPEAT_TYPES[Number(place)]?.id ?? [])
}

/** The translated names of the days. */
export const repeatText = (repeat?: Repeat) => translateAll(getRepeatString(repeat)).join(' ')

/** "HH:mm" */
export const getTimeString = ({ hour, min }: TimeOfDay) => `${formattingNum(hour)}:${formattingNum(min)}`
