import { decimals, NumberUtils } from './NumberUtils'

const { calcPosition, inMaxMin } = NumberUtils

/** The value at a fraction of the range, rounded to a step. The upper bound counts as a step, too. */
export function stepAt(fraction: number, min: number, max: number, step = 0) {
  const value = calcPosition(inMaxMin(0, 1, fraction), 0, 1, min, max)
  if (!(step > 0) || fraction >= 1) return value
  const stepped = min + Math.round((value - min) / step) * step
  // 0.1 + 0.2 is 0.30000000000000004
  return inMaxMin(min, max, Number(stepped.toFixed(Math.max(decimals(min), decimals(step)))))
}

/** The value's position in its range, from 0 to 1. */
export const fractionOf = (value: number, min: number, max: number) =>
  calcPosition(inMaxMin(min, max, value), min, max, 0, 1)
