import { pixels } from '../pixels'
import { countColours, SIDE } from './swatches'
import type { ImagePalette } from './types'

const RENDER_TIME = 1000

export const imagePalette: ImagePalette = {
  async read(source) {
    // Lets the page render first, which reading the pixels would slow down.
    await new Promise((resolve) => setTimeout(resolve, RENDER_TIME))
    const { data, channels } = await pixels.read(source.uri, { width: SIDE, height: SIDE })
    return countColours(data, channels)
  },
}
