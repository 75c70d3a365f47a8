/**
 * Pure functions without shared state, some built on others: hex and fixed-width texts are filled
 * up here, setting or clearing a bit first reads it with `getBitValue`, and `add` and `subtract`
 * share `calculateExactly`. A width is a minimum, since `padStart` leaves longer digits whole.
 */
const padded = (digits: string, width: number) => digits.padStart(width, '0')

export const decimals = (value: number) => String(value).split('.')[1]?.length ?? 0

/** Calculates with whole numbers, so that 0.1 + 0.2 is exactly 0.3. */
const calculateExactly = (a: number, b: number, combine: (a: number, b: number) => number) => {
  // Both numbers need the same factor: 0.1 and 0.25 have at most 2 decimals, so they become 10 and
  // 25, and their sum 35 is divided by 100 again.
  const factor = 10 ** Math.max(decimals(a), decimals(b))
  return combine(a * factor, b * factor) / factor
}

/**
 * The unsigned shift makes bit 31 come out as 1 instead of -1.
 */
const getBitValue = (value: number, bit: number) => (value & (2 ** bit)) >>> bit

const inMaxMin = (lower: number, upper: number, value: number) => Math.max(Math.min(upper, value), lower)

/** Maps a value from one range to another. If `min` equals `max`, it gives `outMin` instead of dividing by 0. */
const calcPosition = (value: number, min: number, max: number, outMin: number, outMax: number) =>
  min === max ? outMin : ((value - min) * (outMax - outMin)) / (max - min) + outMin

const numToHexString = (value: number, width = 2) => padded(value.toString(16), width)

/**
 * The sign isn't counted in the width: -5 with width 3 gives '-005'.
 */
const toFixedString = (value: number, width: number) =>
  (value < 0 ? '-' : '') + padded(String(Math.abs(value)), width)

/** Helpers for the numbers, bits and bytes in appliances' data points. */
export const NumberUtils = {
  getBitValue,
  // `^` yields a signed 32-bit number; `>>> 0` makes it unsigned, so flipping bit 31 of 0 gives
  // 2147483648.
  changeBitValue: (value: number, bit: number) => (value ^ (2 ** bit)) >>> 0,
  // Adds the bit's weight only if the bit is 0: bit 1 turns 5 into 7 and leaves 7 as it is.
  setBitValueWithOne: (value: number, bit: number) => value + (1 - getBitValue(value, bit)) * 2 ** bit,
  setBitValueWithZero: (value: number, bit: number) => value - getBitValue(value, bit) * 2 ** bit,
  bytesToHexString: (bytes: number[]) =>
    bytes.map((byte) => ((byte >> 4) & 15).toString(16) + (byte & 15).toString(16)).join(''),
  numToHexString,
  // High byte first: 258 becomes '0102' and then [1, 2]. A larger number gives more bytes than
  // `byteCount`: 65536 has five digits, is filled up to '010000' and gives [1, 0, 0].
  numToByteNumbers(value: number, byteCount = 2) {
    const digits = numToHexString(value, byteCount * 2)
    const pairs = padded(digits, digits.length + (digits.length % 2)).match(/../g) ?? []
    return pairs.map((pair) => Number.parseInt(pair, 16))
  },
  highLowToInt: (high: number, low: number) => low + (high << 8),
  intToHighLow: (value: number) => [value >> 8, value & 255],
  inMaxMin,
  scaleNumber: (digits: number, value: number) => (value / 10 ** digits).toFixed(digits),
  // `end` is left out: 0 to 5 in steps of 2 gives [0, 2, 4]. A step that leads away from `end`
  // gives an empty array.
  range(start = 0, end: number, step = 1) {
    const length = Math.max(0, Math.ceil((end - start) / (step || 1)))
    return Array.from({ length }, (_, i) => start + i * step)
  },
  calcPosition,
  /** The value's position in its range, from `startFraction` (lowest) to 1 (highest). */
  calcPercent(min: number, max: number, value: number, startFraction = 0) {
    // With a range of 0 to 200 and a `startFraction` of 0.2, `start` is 20, so the value 50 lands
    // at 50 * 80 / 200 + 20 = 40, returned as 0.4.
    const start = inMaxMin(0, 100, 100 * startFraction)
    return calcPosition(inMaxMin(min, max, value), min, max, start, 100) / 100
  },
  add: (a: number, b: number) => calculateExactly(a, b, (x, y) => x + y),
  subtract: (a: number, b: number) => calculateExactly(a, b, (x, y) => x - y),
  toFixedString,
  toFilledString: toFixedString,
}
