import { type ColorValue, processColor } from 'react-native'

/** Splits a colour in any notation into a 24-bit number and its opacity. */
export function splitColour(colour: ColorValue) {
  const argb = Number(processColor(colour) ?? 0) >>> 0
  return { rgb: argb & 0xffffff, opacity: Math.round((argb >>> 24) / 2.55) / 100 }
}

export const withOpacity = (rgb: number, opacity: number) =>
  `rgba(${rgb >> 16}, ${(rgb >> 8) & 255}, ${rgb & 255}, ${opacity})`
