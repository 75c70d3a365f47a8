import type { Swatch } from './types'

/** Width and height to which pictures are scaled before their pixels are counted. */
export const SIDE = 48

/** Groups pixels whose channels have the same upper three bits. Transparent pixels are skipped. */
export function countColours(pixels: ArrayLike<number>, channels: number): Swatch[] {
  const sums = new Map<number, [number, number, number, number]>()
  for (let i = 0; i + channels <= pixels.length; i += channels) {
    if (channels === 4 && pixels[i + 3] < 128) continue
    const [red, green, blue] = [pixels[i], pixels[i + 1], pixels[i + 2]]
    const key = ((red >> 5) << 6) | ((green >> 5) << 3) | (blue >> 5)
    const sum = sums.get(key) ?? [0, 0, 0, 0]
    sums.set(key, [sum[0] + red, sum[1] + green, sum[2] + blue, sum[3] + 1])
  }
  return [...sums.values()].map(([red, green, blue, population]) => ({
    rgb: [red / population, green / population, blue / population],
    population,
  }))
}
