/*
 * Asks for the picture at 48 by 48 pixels, so that about 2300 pixels are counted whatever its
 * size.
 */
import { pixels } from '../pixels'
import { countColours, SIDE } from './swatches'
import type { ImagePalette } from './types'

export const imagePalette: ImagePalette = {
  async read(source) {
    const { data, channels } = await pixels.read(source.uri, { width: SIDE, height: SIDE })
    return countColours(data, channels)
  },
}
