import type { Dayjs } from 'dayjs'
import '../utils/zonedDates'

export interface CityRecord {
  /** The number under which the appliances' cloud keeps the zone. */
  cityId: string
  /** IANA name; former names have records of their own. */
  name: string
  cityName: Readonly<Record<string, string | undefined>>
}

// The names of all cities in one language, in the order of their numbers; loaded when the language is used.
const names: Record<string, () => string[]> = {
  en: () => require('./data/cities/en.json'),
  zh: () => require('./data/cities/zh.json'),
  'zh-Hant': () => require('./data/cities/zh-Hant.json'),
  de: () => require('./data/cities/de.json'),
  es: () => require('./data/cities/es.json'),
  fr: () => require('./data/cities/fr.json'),
  ja: () => require('./data/cities/ja.json'),
  ar: () => require('./data/cities/ar.json'),
  bg: () => require('./data/cities/bg.json'),
  hr: () => require('./data/cities/hr.json'),
  cs: () => require('./data/cities/cs.json'),
  da: () => require('./data/cities/da.json'),
  nl: () => require('./data/cities/nl.json'),
  id: () => require('./data/cities/id.json'),
  hu: () => require('./data/cities/hu.json'),
  el: () => require('./data/cities/el.json'),
  kk: () => require('./data/cities/kk.json'),
  ko: () => require('./data/cities/ko.json'),
  lo: () => require('./data/cities/lo.json'),
  ms: () => require('./data/cities/ms.json'),
  ro: () => require('./data/cities/ro.json'),
  pt: () => require('./data/cities/pt.json'),
  pl: () => require('./data/cities/pl.json'),
  sv: () => require('./data/cities/sv.json'),
  ru: () => require('./data/cities/ru.json'),
  th: () => require('./data/cities/th.json'),
  vi: () => require('./data/cities/vi.json'),
  it: () => require('./data/cities/it.json'),
}

/** A city's names by language, looked up when they are read; the cities share the getters. */
const cityNames: object = Object.defineProperties(
  {},
  Object.fromEntries(
    Object.entries(names).map(([language, list]) => [
      language,
      {
        get(this: { number: number }) {
          return list()[this.number]
        },
      },
    ]),
  ),
)

let table: { data: CityRecord[] } | undefined

/** All cities. The table must not be changed. */
export function getTimeZoneJson() {
  table ??= {
    data: (require('./data/cities/zones.json') as string[]).map((name, at) => ({
      cityId: String(at),
      name,
      cityName: Object.create(cityNames, { number: { value: at } }),
    })),
  }
  return table
}

export const getCityItem = (cityId: string | number) =>
  getTimeZoneJson().data.find((city) => city.cityId === String(cityId))
export const getCityItemWithName = (name: string) =>
  getTimeZoneJson().data.find((city) => city.name === String(name))

/** The zone's offset from UTC at that moment, such as "GMT:+08:00"; '' for a zone unknown to the phone. */
export function getUTCTimeString(zone: string, instant: Dayjs) {
  try {
    return instant.tz(zone).format('[GMT:]Z')
  } catch {
    return ''
  }
}
