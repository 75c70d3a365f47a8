export interface CountryRecord {
  countryName: string
  /** In the Chinese table only. */
  countryPinyin?: string
  /** "+" and digits, as accounts are registered with it. */
  phoneCode: string
  /** Two upper-case letters. */
  countryCode: string
}

/** A section of the list, headed by its initial letter. */
export interface CountryGroup {
  key: string
  data: CountryRecord[]
}

// Each table is loaded only when its language is used.
const countryTables: Record<string, () => CountryGroup[]> = {
  zh: () => require('./data/countries/zh.json'),
  en: () => require('./data/countries/en.json'),
  es: () => require('./data/countries/es.json'),
  // Italian has no table of its own.
  it: () => require('./data/countries/es.json'),
  ja: () => require('./data/countries/ja.json'),
  fr: () => require('./data/countries/fr.json'),
  de: () => require('./data/countries/de.json'),
}

const tableOf = (language: string) =>
  [language, language.slice(0, 2)].find((key) => Object.hasOwn(countryTables, key)) ?? 'en'

/** The countries in sections, in the order in which they are shown. The table must not be changed. */
export const getCountryData = (language: string) => countryTables[tableOf(language)]()

/** A copy that holds only the named countries. */
export const getCountryDataByCodes = (language: string, codes: readonly string[]): CountryGroup[] =>
  getCountryData(language)
    .map(({ key, data }) => ({
      key,
      data: data.filter(({ countryCode }) => codes.includes(countryCode)).map((record) => ({ ...record })),
    }))
    .filter(({ data }) => data.length > 0)

/** A code that several countries share belongs to the first one of the last section that has it. */
const search = (language: string, field: 'countryCode' | 'phoneCode', value: string) =>
  getCountryData(language)
    .map(({ data }) => data.find((record) => record[field] === value))
    .filter((record) => record !== undefined)
    .at(-1)

export const getCountryForCode = (language: string, countryCode: string) =>
  search(language, 'countryCode', countryCode)
export const getCountryForPhoneCode = (language: string, phoneCode: string) =>
  search(language, 'phoneCode', phoneCode)
