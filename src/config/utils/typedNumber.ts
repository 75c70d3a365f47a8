/** Reduces a typed text to a number with at most `digits` before and `decimals` after the decimal point or comma. */
export function typedNumber(text: string, digits: number, decimals = 1) {
  const [, whole, part = ''] = /^(\d*)([.,]\d*)?/.exec(text.replace(/[^\d.,]/g, '')) ?? ['', '']
  return whole.slice(0, digits).replace(/^0+(?=\d)/, '') + part.slice(0, decimals + 1)
}

/** Decimal point or comma. A second one makes the text unclear, such as "1.2.3" or "1,234.5". */
const NUMBER = /^\s*(-?(?:\d+[.,]?\d*|[.,]\d+))(?![\d.,])/

/** The number that somebody has typed, also with its unit behind it; undefined without a clear one. */
export function readNumber(text: string) {
  const [, number] = NUMBER.exec(text) ?? []
  return number === undefined ? undefined : Number(number.replace(',', '.'))
}
