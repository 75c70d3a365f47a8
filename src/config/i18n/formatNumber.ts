import { currentLocale } from './translate'

/** Locale for numbers: with the separators of the app's language, but always with Western digits. */
export const numberLanguage = () => `${currentLocale()}-u-nu-latn`

/** Unit of all amounts of milk and water, written after a space: "8 ml". */
export const MILLILITRES = 'ml'

/** "1,785" in English, "1.785" in German; rounded to `decimals` places. */
export const formatNumber = (value: number, decimals = 0) =>
  value.toLocaleString(numberLanguage(), { maximumFractionDigits: decimals })
