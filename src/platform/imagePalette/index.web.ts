import { countColours, SIDE } from './swatches'
import type { ImagePalette } from './types'

const PATIENCE = 1000

export const imagePalette: ImagePalette = {
  async read(source) {
    // Colours can wait; a page that is being drawn can't.
    await new Promise((resolve) => setTimeout(resolve, PATIENCE))
    const answer = await fetch(source.uri)
    // Decoded and reduced beside the page, which goes on drawing.
    const picture = await createImageBitmap(await answer.blob(), { resizeWidth: SIDE, resizeHeight: SIDE })
    const canvas = document.createElement('canvas')
    canvas.width = SIDE
    canvas.height = SIDE
    const context = canvas.getContext('2d', { willReadFrequently: true })
    if (!context) throw new Error('This browser has no canvas')
    context.drawImage(picture, 0, 0)
    picture.close()
    return countColours(context.getImageData(0, 0, SIDE, SIDE).data, 4)
  },
}
