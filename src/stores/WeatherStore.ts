/*
 * Holds a chosen place and the weather fetched for it. `query` and `clearData` both set the place
 * through `update`, which empties the weather, and `LatestAnswer` tells whether an answer may
 * still be stored.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { type OutdoorWeather, queryWeatherInfoFromLocation, type WeatherPlace } from '@/services/rest/weather'
import { LatestAnswer } from './latestAnswer'

type Fields = Partial<Pick<WeatherStore, 'latitude' | 'longitude' | 'cityName' | 'data' | 'loading'>>

/** The place that is chosen for a weather condition, and its weather. */
export class WeatherStore {
  latitude: number | null = null
  longitude: number | null = null
  cityName: string | null = null
  data: OutdoorWeather = {}
  loading = false
  readonly #answers = new LatestAnswer()

  constructor() {
    makeAutoObservable(this, { data: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.clearData()
  }

  async query({ cityName, ...place }: WeatherPlace & { cityName: string }) {
    const { latitude, longitude } = place
    this.update({ latitude, longitude, cityName })
    // Has to follow `update`, which sets `loading` to false when it gets coordinates.
    this.loading = true
    const question = queryWeatherInfoFromLocation(place)
    const isLatest = this.#answers.beginRequest(question)
    const answer = await question
    if (isLatest()) this.update({ loading: false, ...(answer.success && { data: answer.data }) })
    return answer
  }

  clearData() {
    this.update({ latitude: null, longitude: null, cityName: null })
  }

  /** Another place removes the weather, and makes pending answers outdated. */
  update(fields: Fields) {
    // Tests for the key, not the value: the null coordinates from `clearData` count as another
    // place too.
    const isOther = 'latitude' in fields || 'longitude' in fields
    if (isOther) this.#answers.beginRequest({})
    // `fields` comes last, so its values win over the reset. A `false` source is skipped: a new
    // `cityName` alone keeps the weather.
    Object.assign(this, isOther && { data: {}, loading: false }, fields)
  }
}
