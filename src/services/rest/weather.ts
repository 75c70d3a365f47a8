import { ports } from '../ports'
import { aepRequest } from '../request/aepRequest'
import { number, type ReadAs, reading, record, text } from '../request/reading'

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

export const queryWeatherInfoFromLocation = ({ latitude, longitude, coordinateSystem }: WeatherPlace) =>
  aepRequest('app/weather/global/info', {
    method: 'POST',
    body: { latitude, longitude, coordinateSystem, lang: ports.languageKey() },
  }).then(reading(weather))
