interface PhoneLocale {
  /** The first preferred language as the phone names it, such as "zh-Hans-CN" or "en-US". */
  languageTag: string
  /** Upper-case region code such as "CN"; '' when the phone names none. */
  region: string
  timeZone: string
  /** The phone shows temperatures in Fahrenheit. */
  fahrenheit?: boolean
}

export interface Locale {
  current(): PhoneLocale
}
