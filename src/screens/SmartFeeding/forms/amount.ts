/** What can be typed as an amount: a number with at most one decimal, behind a point or a comma. */
export function typedAmount(text: string, digits: number) {
  const [, whole, part = ''] = /^(\d*)([.,]\d?)?/.exec(text.replace(/[^\d.,]/g, '')) ?? ['', '']
  return whole.slice(0, digits).replace(/^0+(?=\d)/, '') + part
}

/** As the server takes it, in whole millilitres; nothing when no number was typed. */
export function readAmount(text: string) {
  const amount = Math.round(Number.parseFloat(text.replace(',', '.')))
  return Number.isNaN(amount) ? undefined : amount
}

/** What the field of an amount begins with. */
export const shownAmount = (given?: number) => (given === undefined ? '' : String(Math.round(given)))

/** The field's amount. One that nobody touched stays as it came. */
export const amountOf = (text: string, given?: number) =>
  text === shownAmount(given) ? given : readAmount(text)
