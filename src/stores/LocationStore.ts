/*
 * Looks up the phone's position, then the city at that position, and publishes both together with
 * a loading flag.
 */
import { makeAutoObservable } from 'mobx'
import { getCurrentLocation } from '@/services/locationService'
import { type CityInfo, queryCityInfoFromLocation } from '@/services/rest/weather'

const NO_PLACE = { latitude: null, longitude: null, detail: null }

/** Where the phone is, and in which city. */
export class LocationStore {
  latitude: number | null = null
  longitude: number | null = null
  detail: CityInfo | null = null
  loading = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.update({ ...NO_PLACE, loading: false })
  }

  /** Locates the phone; resolves to null without a position or its city. */
  async query() {
    this.update({ loading: true })
    // A rejected lookup ends like one that found nothing, so `loading` is still reset below.
    const found = await this.find().catch(() => null)
    // `NO_PLACE` comes first: if `found` is null, spreading it adds nothing and the former place
    // is cleared. One action sets all the fields, so observers don't see new coordinates with an
    // old city.
    this.update({ ...NO_PLACE, ...found, loading: false })
    return found
  }

  private async find() {
    const { data: position } = await getCurrentLocation()
    if (!position) return null
    const { latitude, longitude } = position
    const { success, data: detail } = await queryCityInfoFromLocation({ latitude, longitude })
    return success && detail ? { ...position, detail } : null
  }

  update(fields: Partial<Pick<LocationStore, 'latitude' | 'longitude' | 'detail' | 'loading'>>) {
    Object.assign(this, fields)
  }
}
