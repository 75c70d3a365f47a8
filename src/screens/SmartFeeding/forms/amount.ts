import { readNumber } from '@/config/utils/typedNumber'

/** The typed amount in whole millilitres, as the server expects it; undefined without a number. */
export function readAmount(text: string) {
  const amount = readNumber(text)
  return amount === undefined ? undefined : Math.round(amount)
}

/** The initial text in an amount's field. */
export const initialText = (initial?: number) => (initial === undefined ? '' : String(Math.round(initial)))

/** The field's amount. One that wasn't changed keeps its decimals. */
export const amountOf = (text: string, initial?: number) =>
  text === initialText(initial) ? initial : readAmount(text)
