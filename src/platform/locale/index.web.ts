import { getLocales } from 'expo-localization'
import type { Locale } from './types'

function regionOf(languageTag: string) {
  try {
    return new Intl.Locale(languageTag).region ?? ''
  } catch {
    return ''
  }
}

/** Reads the browser's own values: `getLocales` also formats numbers in each call, which would slow down the start. */
export const locale: Locale = {
  current() {
    const languageTag = navigator.language
    return {
      languageTag,
      region: regionOf(languageTag),
      get timeZone() {
        return Intl.DateTimeFormat().resolvedOptions().timeZone
      },
      get fahrenheit() {
        return getLocales()[0].temperatureUnit === 'fahrenheit'
      },
    }
  },
}
