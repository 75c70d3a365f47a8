import { readNumber } from '@/config/utils/typedNumber'

/** As the server takes it, in whole millilitres; nothing when no number was typed. */
export function readAmount(text: string) {
  const amount = readNumber(text)
  return amount === undefined ? undefined : Math.round(amount)
}

/** What the field of an amount begins with. */
export const shownAmount = (given?: number) => (given === undefined ? '' : String(Math.round(given)))

/** The field's amount. One that nobody touched stays as it came. */
export const amountOf = (text: string, given?: number) =>
  text === shownAmount(given) ? given : readAmount(text)
