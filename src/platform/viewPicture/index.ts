import { captureRef } from 'react-native-view-shot'
import type { ViewPicture } from './types'

export const viewPicture: ViewPicture = {
  async take(view) {
    const file = await captureRef(view, { format: 'png', quality: 1 })
    // An iPhone tells the path alone.
    return file.startsWith('/') ? `file://${file}` : file
  },
}
