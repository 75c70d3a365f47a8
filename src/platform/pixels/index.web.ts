/*
 * Loads a picture, scales it while decoding and reads its pixels back from a canvas that is never
 * added to the page.
 */
import type { PictureReader } from './types'

export const pixels: PictureReader = {
  async read(uri, { width, height }) {
    const answer = await fetch(uri)
    // Decodes and scales the picture in the background, without blocking the page.
    const picture = await createImageBitmap(await answer.blob(), { resizeWidth: width, resizeHeight: height })
    const canvas = document.createElement('canvas')
    // Taken from the scaled picture, because `height` may be missing.
    canvas.width = picture.width
    canvas.height = picture.height
    const context = canvas.getContext('2d', { willReadFrequently: true })
    if (!context) throw new Error('This browser has no canvas')
    context.drawImage(picture, 0, 0)
    // Frees the memory early; a closed picture can't be drawn any more.
    picture.close()
    const { data } = context.getImageData(0, 0, canvas.width, canvas.height)
    return { data, width: canvas.width, height: canvas.height, channels: 4 }
  },
}
