import { pixels } from '../pixels'
import { countColours, SIDE } from './swatches'
import type { ImagePalette } from './types'

const PATIENCE = 1000

export const imagePalette: ImagePalette = {
  async read(source) {
    // Colours can wait; a page that is being drawn can't.
    await new Promise((resolve) => setTimeout(resolve, PATIENCE))
    const { data, channels } = await pixels.read(source.uri, { width: SIDE, height: SIDE })
    return countColours(data, channels)
  },
}
