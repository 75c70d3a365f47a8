import { readNumber } from '@/config/utils/typedNumber'

/** The typed amount in whole millilitres, as the server expects it; undefined without a number. */
export function readAmount(text: string) {
  const amount = readNumber(text)
  return amount === undefined ? undefined : Math.round(amount)
}

/** The first text of an amount's field. */
export const shownAmount = (given?: number) => (given === undefined ? '' : String(Math.round(given)))

/** The field's amount. One that wasn't changed keeps its decimals. */
export const amountOf = (text: string, given?: number) =>
  text === shownAmount(given) ? given : readAmount(text)
