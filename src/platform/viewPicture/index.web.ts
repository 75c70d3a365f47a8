/*
 * Draws a view's DOM element on a canvas and resolves with an object URL of the PNG. The browser
 * holds the picture in memory until the URL is revoked or the page is left.
 */
import type { ViewPicture } from './types'

/** Pixels per point, as on a phone's screen. */
const SCALE = 3

export const viewPicture: ViewPicture = {
  async take(view) {
    // Imported here, so the library is only loaded when a picture is taken.
    const { default: draw } = await import('html2canvas-pro')
    const canvas = await draw(view as unknown as HTMLElement, {
      scale: SCALE,
      useCORS: true,
      backgroundColor: null,
      logging: false,
    })
    const picture = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png'))
    // `toBlob` passes null when the canvas can't be encoded, for example because it is too large.
    if (!picture) throw new Error('The view could not be drawn')
    return URL.createObjectURL(picture)
  },
}
