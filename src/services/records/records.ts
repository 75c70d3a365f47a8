import dayjs, { type Dayjs } from 'dayjs'
import { type TextKey, translate } from '@/config/i18n/translate'
import { fields, number, or, text } from '../request/readers'

type Item = Record<string, unknown>

/** One pumping, or the sum of a day. Amounts are in millilitres, `duration` in seconds. */
export interface SuckRecord {
  id: number
  /** Serial number of the pump; empty for a record made by hand. */
  sno: string
  date: Dayjs
  sum: number
  leftMilkAmount: number
  rightMilkAmount: number
  duration: number
}

/** dayjs would read ".5" as 5 milliseconds. */
const moment = (value: unknown) =>
  dayjs(String(value ?? '').replace(/\.(\d{1,2})$/, (_, part: string) => `.${part.padEnd(3, '0')}`))

/** Reads an object that may have come as JSON text. */
export function unpack(data: unknown): Item {
  if (typeof data !== 'string') return fields(data) ?? {}
  try {
    return fields(JSON.parse(data)) ?? {}
  } catch {
    return {}
  }
}

export function parseSuckRecordItem(item: Item): SuckRecord {
  const data = unpack(item.data)
  const amount = (name: string) => or(number, 0)(data[name] ?? item[name])
  return {
    id: or(number, 0)(item.id),
    sno: or(text, '')(item.sno),
    date: moment(item.date),
    sum: amount('sum'),
    leftMilkAmount: amount('leftMilkAmount'),
    rightMilkAmount: amount('rightMilkAmount'),
    duration: amount('duration'),
  }
}

export const FEED_TYPE_FORMULA = 1
export const FEED_TYPE_BREAST = 2
/** Text keys. */
export const FEED_TYPE_LABEL: Record<number, TextKey> = {
  [FEED_TYPE_FORMULA]: '配方奶',
  [FEED_TYPE_BREAST]: '母乳喂养',
}

export interface FeedRecord {
  id: number
  feedType: number
  date: Dayjs
  /** The time as the server wrote it: together with `id` it identifies the record. */
  reportTime: string
  /** Millilitres. */
  waterOutput: number
  remark?: string
  /** 1 entered by hand, 2 reported by an appliance. */
  source?: number
  productKey?: string
}

export const parseFeedRecordItem = (item: Item) => {
  const { id, feedType, reportTime, waterOutput, remark, source, productKey } = item
  return {
    id: number(id),
    feedType: number(feedType),
    date: moment(reportTime),
    reportTime,
    waterOutput: number(waterOutput),
    remark: text(remark),
    source: number(source),
    productKey: text(productKey),
  } as FeedRecord
}

/** Text that tells where a feeding comes from. `names` has the user's formula makers by product key. */
export function getFeedSourceLabel(
  source: number | undefined,
  productKey: string | undefined,
  names: Record<string, string>,
) {
  if (source !== 2) return translate('手动输入')
  const name = productKey && names[productKey]
  return name ? translate('来自{{name}}', { name }) : translate('设备同步')
}
