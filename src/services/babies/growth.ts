import dayjs from 'dayjs'
import { type TextKey, translate } from '@/config/i18n/translate'
import { asUtc, type Day } from './age'

/** Hints under fields that are still empty. */
export const GROWTH_METRIC_EMPTY_TIPS: Record<'weight' | 'height' | 'headCircumference', TextKey> = {
  weight: '温馨提示：建议您填写宝宝当前体重，以便生成更精准的发育曲线哦~',
  height: '温馨提示：建议您填写宝宝当前身高，以便生成更精准的发育曲线哦~',
  headCircumference: '温馨提示：建议您填写宝宝当前头围，以便生成更精准的发育曲线哦~',
}

/** The number of a day counted from `start`, such as "第 45 天". The first day is day 1. */
export function formatDayCount(start?: Day, date?: Day) {
  const [first, day] = [asUtc(start).startOf('day'), asUtc(date).startOf('day')]
  if (!first.isValid() || !day.isValid()) return ''
  return translate('第 {{day}} 天', { day: Math.max(1, day.diff(first, 'day') + 1) })
}

/** A number with at most `digits` decimals; "--" if there is none. */
export function formatDecimalValue(value: unknown, digits = 1) {
  const number = value == null ? Number.NaN : Number(value)
  if (Number.isNaN(number)) return '--'
  return number
    .toFixed(digits)
    .replace(/\.0+$/, '')
    .replace(/(\.\d)0$/, '$1')
}

export const formatMeasureDateLabel = (date: Day) => dayjs(date).format('YYYY-MM-DD')

export const isMeasureDateBeforeBirthday = (birthday?: Day, measureDate?: Day) =>
  asUtc(measureDate).isBefore(asUtc(birthday), 'day')
