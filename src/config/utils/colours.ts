interface RGB {
  r: number
  g: number
  b: number
}
interface RGBA extends RGB {
  a?: number
}
interface HSB {
  H: number
  S: number
  B: number
}

const hexPair = (value: number) => value.toString(16).padStart(2, '0')

/** A "#rgb" or "#rrggbb" colour as numbers; any other text comes back in lower case. */
export function HEXtoRGB(colour: unknown): RGB | string {
  const text = typeof colour === 'string' ? colour.toLowerCase() : '#fff'
  if (!/^#([0-9a-f]{3}|[0-9a-f]{6})$/.test(text)) return text
  const digits = text.length === 4 ? text.slice(1).replace(/./g, '$&$&') : text.slice(1)
  const [r, g, b] = [0, 2, 4].map((at) => Number.parseInt(digits.slice(at, at + 2), 16))
  return { r, g, b }
}

export function HEXtoRGBString(colour: unknown) {
  const rgb = HEXtoRGB(colour)
  return typeof rgb === 'string' ? rgb : `rgb(${rgb.r}, ${rgb.g}, ${rgb.b})`
}

/** The colour with an opacity of 0.2. */
export function HEXtoRGBtransparent(colour: unknown) {
  const rgb = HEXtoRGB(colour)
  return typeof rgb === 'string' ? rgb : `rgba(${rgb.r}, ${rgb.g}, ${rgb.b}, 0.2)`
}

/** An "rgba(…)" colour with an opacity of 0.2; any other text gives white. */
export function RGBToTransparent(colour: unknown) {
  const inner = typeof colour === 'string' ? colour.split('rgba(')[1] : undefined
  if (inner === undefined) return 'rgba(255,255,255,0.2)'
  const pieces = inner.split(',')
  const [r, g, b] = [0, 1, 2].map((at) => pieces[at]?.trim() || '255')
  return `rgba(${r}, ${g}, ${b}, 0.2)`
}

/** "#rrggbb" of an rgb(…) or rgba(…) text; undefined for any other text. */
export function rgba2hex(colour: string) {
  if (colour.startsWith('#')) return colour
  const parts = colour.match(/rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*(?:,\s*[\d.]+%?\s*)?\)/i)
  return parts
    ? `#${parts
        .slice(1, 4)
        .map((part) => hexPair(Number(part)))
        .join('')
        .slice(0, 6)}`
    : undefined
}

export const rgbaIsTransparent = ({ r, g, b, a }: RGBA) => r === 0 && g === 0 && b === 0 && a === 0

export const RGBtoHex = (colour: RGBA) =>
  rgbaIsTransparent(colour)
    ? 'transparent'
    : `#${[colour.r, colour.g, colour.b].map((part) => hexPair(Number.parseInt(String(part), 10))).join('')}`

/** Hue in degrees below 360, saturation and brightness from 0 to 1. */
export function hsb2rgb(hue: number, saturation: number, brightness: number): RGB {
  const sector = Math.floor((hue / 60) % 6)
  const f = hue / 60 - sector
  const p = brightness * (1 - saturation)
  const q = brightness * (1 - f * saturation)
  const t = brightness * (1 - (1 - f) * saturation)
  const [r, g, b] = [
    [brightness, t, p],
    [q, brightness, p],
    [p, brightness, t],
    [p, q, brightness],
    [t, p, brightness],
    [brightness, p, q],
  ][sector].map((part) => Math.round(part * 255))
  return { r, g, b }
}

export function rgb2hsb(r: number, g: number, b: number): HSB {
  const max = Math.max(r, g, b)
  const range = max - Math.min(r, g, b)
  let H = 0
  if (range > 0) {
    if (max === r) H = (60 * (g - b)) / range + (g < b ? 360 : 0)
    else if (max === g) H = (60 * (b - r)) / range + 120
    else H = (60 * (r - g)) / range + 240
  }
  return { H, S: max === 0 ? 0 : range / max, B: max / 255 }
}

/** Six digits without "#", as colour data points carry them. */
export const dataPointToHexColor = (value = 255) => value.toString(16).padStart(6, '0')
