import type { TextKey } from '@/config/i18n/translate'
import { readNumber } from '@/config/utils/typedNumber'
import { formatDecimalValue, GROWTH_METRIC_EMPTY_TIPS } from '@/services/babies/growth'
import type { GrowthFields } from '@/services/rest/babies'

type Measures = Omit<GrowthFields, 'babyId' | 'measureDate'>
type Typed = Record<keyof Measures, string>

interface Measure {
  name: keyof Measures
  label: TextKey
  unit: string
  /** Decimals that are shown. */
  decimals: number
  placeholder: string
  tip: TextKey
  /** Message when no value was typed. */
  fault: TextKey
}

const measure = (
  name: keyof Measures,
  label: TextKey,
  unit: string,
  decimals: number,
  fault: TextKey,
): Measure => ({
  name,
  label,
  unit,
  decimals,
  placeholder: (0).toFixed(decimals),
  tip: GROWTH_METRIC_EMPTY_TIPS[name],
  fault,
})

export const MEASURES = Object.values<Measure>({
  weight: measure('weight', '体重 (kg)', 'kg', 2, '请输入有效体重'),
  height: measure('height', '身高 (cm)', 'cm', 1, '请输入有效身高'),
  headCircumference: measure('headCircumference', '头围 (cm)', 'cm', 1, '请输入有效头围'),
} satisfies Record<keyof Measures, Measure>)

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
