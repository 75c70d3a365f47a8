import { type CountryCode, parsePhoneNumberFromString } from 'libphonenumber-js/max'

/** Where somebody types a number: the language store is one, or a country that was picked beside the field. */
export interface PhoneCountry {
  /** Two upper-case letters. */
  country: string
  /** As accounts are registered with it, which for a few countries isn't what phones dial: "+77" for Kazakhstan. */
  phoneCode: string
}

export interface PhoneNumber {
  /** Such as "+86". */
  areaCode: string
  mobile: string
}

/**
 * The prefix and the digits after it, read from a number as people write it: with or without the 0 or 1 that is only
 * dialled within a country, with the digits that lead abroad, or with a prefix of its own.
 */
export function dialled(text: string, { country, phoneCode }: PhoneCountry): PhoneNumber {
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

export const canRing = ({ areaCode, mobile }: PhoneNumber) =>
  parsePhoneNumberFromString(areaCode + mobile)?.isValid() ?? false

/** A number as accounts have it: the prefix and all digits in one. */
export function accountNumber(text: string, here: PhoneCountry) {
  const { areaCode, mobile } = dialled(text, here)
  return mobile.startsWith('+') ? mobile : areaCode + mobile
}

/** What stands after the prefix beside the field. Another country's number keeps its own, so that it is none here. */
export function numberAfter(here: PhoneCountry, text: string) {
  const account = accountNumber(text, here)
  return account.startsWith(here.phoneCode) ? account.slice(here.phoneCode.length) : account
}
