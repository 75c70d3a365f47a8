/** Reduces a typed text to a number with at most `digits` before and `decimals` after the decimal point or comma. */
export function typedNumber(text: string, digits: number, decimals = 1) {
  const [, whole, part = ''] = /^(\d*)([.,]\d*)?/.exec(text.replace(/[^\d.,]/g, '')) ?? ['', '']
  return whole.slice(0, digits).replace(/^0+(?=\d)/, '') + part.slice(0, decimals + 1)
}

/** The number that a text begins with, also one with a decimal comma. */
export function readNumber(text: string) {
  const number = Number.parseFloat(text.replace(',', '.'))
  return Number.isNaN(number) ? undefined : number
}
