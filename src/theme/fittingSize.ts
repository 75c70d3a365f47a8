/** The largest font size at which a text fits on one line. Chinese characters are nearly twice as wide as others. */
export function fittingSize(text: string, width: number, most: number, least: number) {
  const sizes = [...text].reduce((sum, sign) => sum + (sign > '\u2e80' ? 1 : 0.58), 0)
  return Math.max(least, Math.min(most, Math.floor(width / Math.max(1, sizes))))
}
