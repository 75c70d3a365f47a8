import { getLocales } from 'expo-localization'
import type { Locale } from './types'

function regionOf(languageTag: string) {
  try {
    return new Intl.Locale(languageTag).region ?? ''
  } catch {
    return ''
  }
}

/** Asks the browser itself: the library also has it write numbers, each time, and a start asks often. */
export const locale: Locale = {
  current() {
    const languageTag = navigator.language
    return {
      languageTag,
      region: regionOf(languageTag),
      get timeZone() {
        return Intl.DateTimeFormat().resolvedOptions().timeZone
      },
      get hour12() {
        return Intl.DateTimeFormat(languageTag, { hour: 'numeric' }).resolvedOptions().hour12
      },
      get fahrenheit() {
        return getLocales()[0].temperatureUnit === 'fahrenheit'
      },
    }
  },
}
