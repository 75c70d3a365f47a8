import dayjs from 'dayjs'

export const trim = (text: unknown) => (typeof text === 'string' ? text.trim() : '')

/** Capitalises a word such as "room", for a heading. */
export const asHeading = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** Cuts a text that takes more bytes than the limit, and marks the cut with "...". */
export function cutStringByByteLength(text: string, limit: number) {
  let bytes = 0
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at)
    bytes += unit < 128 ? 1 : unit < 2048 ? 2 : 3
    if (bytes > limit) return `${text.slice(0, at)}...`
  }
  return text
}

/** Two digits, for hours and minutes. */
export const formattingNum = (value: number) => `0${value}`.slice(-2)

export const hexStrFormNumberArray = (bytes: readonly number[]) =>
  bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('')

/** A device's password, which comes as bytes, as the decimal number that people type. */
export const getPasswordText = (bytes?: readonly number[]) =>
  bytes?.length ? BigInt(`0x${hexStrFormNumberArray(bytes)}`).toString() : ''

/** A random id that begins with the time; good for telling events apart, not for secrets. */
export function createUUID32() {
  let rest = Date.now()
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = Math.floor((rest + Math.random() * 16) % 16)
    rest = Math.floor(rest / 16)
    return (place === 'x' ? digit : (digit & 3) | 8).toString(16)
  })
}

export const getExpiryTime = (days = 1, format = 'YYYY-MM-DD HH:mm:ss') =>
  dayjs().add(days, 'day').format(format)

/** The part of an NFC tag's content by which the app recognises the product. */
export function getNFCParamP(productKey: string, productSecret: string) {
  const bytes = [...productKey].map((_, at) => productSecret.charCodeAt(at) ^ productKey.charCodeAt(at))
  return btoa(String.fromCharCode(...bytes))
}
