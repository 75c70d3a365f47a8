import { type CountryCode, parsePhoneNumberFromString } from 'libphonenumber-js/max'

/** The country whose prefix stands beside the input of a phone number. `LanguageStore` has both for the app's country. */
export interface PhoneCountry {
  /** Two upper-case letters. */
  country: string
  /** The prefix in the names of accounts. For a few countries it isn't the dialling code: "+77" for Kazakhstan. */
  phoneCode: string
}

export interface PhoneNumber {
  /** Such as "+86". */
  areaCode: string
  mobile: string
}

/**
 * Splits a number into prefix and digits, however people write it: with or without the 0 or 1 that is only dialled
 * within a country, with a leading 00, or with a prefix of its own.
 */
export function parsePhoneNumber(text: string, { country, phoneCode }: PhoneCountry): PhoneNumber {
  const typed = text.trim().replace(/^00/, '+')
  const digits = typed.replace(/[^\d+]/g, '')
  const readings = [
    parsePhoneNumberFromString(typed, country as CountryCode),
    parsePhoneNumberFromString(phoneCode + digits),
  ]
  const number = readings.find((reading) => reading?.isValid()) ?? readings[0]
  if (number) return { areaCode: `+${number.countryCallingCode}`, mobile: `${number.nationalNumber}` }
  return { areaCode: phoneCode, mobile: digits }
}

export const isValidPhoneNumber = ({ areaCode, mobile }: PhoneNumber) =>
  parsePhoneNumberFromString(areaCode + mobile)?.isValid() ?? false
