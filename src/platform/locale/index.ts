import { getCalendars, getLocales } from 'expo-localization'
import type { Locale } from './types'

export const locale: Locale = {
  current() {
    const { languageTag, regionCode, temperatureUnit } = getLocales()[0]
    return {
      languageTag,
      region: (regionCode ?? '').toUpperCase(),
      // Getters, since `getCalendars` is slow and rarely needed, while the region is read before each request.
      get timeZone() {
        return getCalendars()[0].timeZone ?? Intl.DateTimeFormat().resolvedOptions().timeZone
      },
      fahrenheit: temperatureUnit === 'fahrenheit',
    }
  },
}
