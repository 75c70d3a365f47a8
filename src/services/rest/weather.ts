import { keyValue } from '@/platform/keyValue'
import { ports } from '../ports'
import { aepRequest } from '../request/aepRequest'
import { number, or, type ReadAs, readData, readList, record, text } from '../request/readers'
import type { RequestResult } from '../request/types'
import { ServiceManager } from '../serviceManager'

/** The weather outside at some place. */
export type OutdoorWeather = ReadAs<typeof weather>
const weather = record(
  {},
  {
    condTxt: text,
    /** Degrees Celsius. */
    temperature: number,
    humidity: number,
    airQuality: text,
    pm25: number,
    /** Probability of rain in percent. */
    rainfall: number,
    /** Begins with the country's two letters. */
    cityId: text,
  },
)

export interface WeatherPlace {
  latitude: number
  longitude: number
  /** "WGS84" for what the phone has measured, "BD-09" for cities of the server's list. */
  coordinateSystem?: 'WGS84' | 'BD-09'
}

const ask = (path: string, { latitude, longitude, coordinateSystem }: WeatherPlace) =>
  aepRequest(`app/weather/${path}`, {
    method: 'POST',
    body: { latitude, longitude, coordinateSystem, lang: ports.languageKey() },
  })

/** As the server sends it, for panels. */
export const rawWeather = (place: WeatherPlace) => ask('global/info', place)
export const queryWeatherInfoFromLocation = (place: WeatherPlace) => rawWeather(place).then(readData(weather))

/** The city in which a place lies. */
export type CityInfo = ReadAs<typeof cityInfo>
const cityInfo = record({}, { city: text, citySimpleName: text })
export const queryCityInfoFromLocation = (place: WeatherPlace) =>
  ask('location', place).then(readData(cityInfo))

export type City = ReadAs<typeof city>
const city = record({ latitude: number, longitude: number, cityCN: or(text, ''), cityEN: or(text, '') })

/** Regions whose cities the server lists under another country. */
const LISTED_UNDER: Record<string, object> = {
  HK: { countryCode: 'CN', pnameCn: '香港' },
  TW: { countryCode: 'CN', pnameCn: '台湾' },
  MO: { countryCode: 'CN', pnameCn: '澳门' },
}

const LIST = 'CITY-LIST'
const COUNTRY = 'CITY-LIST-COUNTRYCODE'

/** The stored list of this country's cities; undefined if there is none or it can't be read. */
async function storedCities(countryCode: string) {
  try {
    const stored = await keyValue.multiGet([LIST, COUNTRY])
    if (stored[COUNTRY] !== countryCode) return undefined
    const { data } = readList(city)({ success: true, data: JSON.parse(stored[LIST] ?? '') })
    return data?.length ? data : undefined
  } catch {
    return undefined
  }
}

/** The cities of the user's country. The server is asked once; then the list is stored. */
export async function queryCities(): Promise<RequestResult<City[]>> {
  const { countryCode } = await ServiceManager.getCurrentCountry()
  const data = await storedCities(countryCode)
  if (data) return { code: 200, success: true, message: 'success', data }
  const body = { level: '4', countryCode, ...LISTED_UNDER[countryCode] }
  const answer = await aepRequest('app/weather/global/cities', { method: 'POST', body }).then(readList(city))
  if (answer.success) {
    keyValue.setItem(LIST, JSON.stringify(answer.data)).catch(() => {})
    keyValue.setItem(COUNTRY, countryCode).catch(() => {})
  }
  return answer
}
