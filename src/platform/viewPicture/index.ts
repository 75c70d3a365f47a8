import { Dimensions, type ViewInstance } from 'react-native'
import { captureRef } from 'react-native-view-shot'
import type { ViewPicture } from './types'

const heightOf = (view: ViewInstance) =>
  new Promise<number>((resolve) => view.measure((_x, _y, _width, height) => resolve(height)))

export const viewPicture: ViewPicture = {
  async take(view) {
    const isLong = (await heightOf(view)) > Dimensions.get('window').height
    const file = await captureRef(view, {
      format: 'png',
      quality: 1,
      // Without this, iPhones make an empty picture of a view much larger than the screen; with it, gradients are lost.
      useRenderInContext: isLong,
    })
    // iPhones return the path without "file://".
    return file.startsWith('/') ? `file://${file}` : file
  },
}
