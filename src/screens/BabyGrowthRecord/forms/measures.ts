import type { TextKey } from '@/config/i18n/translate'
import { readNumber } from '@/config/utils/typedNumber'
import { formatDecimalValue, GROWTH_METRIC_EMPTY_TIPS } from '@/services/babies/growth'
import type { GrowthFields } from '@/services/rest/babies'

type Measures = Omit<GrowthFields, 'babyId' | 'measureDate'>
type Typed = Record<keyof Measures, string>

interface Measure {
  label: TextKey
  unit: string
  /** Decimals of a saved value in the form; more can be typed. */
  decimals: number
  /** Message when the field is empty, or holds no number above 0. */
  fault: TextKey
}

const table: Record<keyof Measures, Measure> = {
  weight: { label: '体重 (kg)', unit: 'kg', decimals: 2, fault: '请输入有效体重' },
  height: { label: '身高 (cm)', unit: 'cm', decimals: 1, fault: '请输入有效身高' },
  headCircumference: { label: '头围 (cm)', unit: 'cm', decimals: 1, fault: '请输入有效头围' },
}

/** The form's fields, in their order. */
export const MEASURES = (Object.keys(table) as (keyof Measures)[]).map((name) => ({
  name,
  /** Hint under the field while it is empty. */
  tip: GROWTH_METRIC_EMPTY_TIPS[name],
  ...table[name],
}))

/** The texts that the form shows at first. */
export const shownMeasures = (given: Partial<Measures> = {}) =>
  Object.fromEntries(
    MEASURES.map(({ name, decimals }) => {
      const text = formatDecimalValue(given[name], decimals)
      return [name, text === '--' ? '' : text]
    }),
  ) as Typed

/** The typed values, or the message that tells why they can't be saved. An unchanged value isn't rounded. */
export function readMeasures(typed: Typed, given: Partial<Measures> = {}) {
  const shown = shownMeasures(given)
  const measures: Partial<Measures> = {}
  for (const { name, fault } of MEASURES) {
    const value = typed[name] === shown[name] ? given[name] : readNumber(typed[name])
    if (!value || value < 0) return { fault }
    measures[name] = value
  }
  return { measures: measures as Measures }
}
