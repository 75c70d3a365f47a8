import { captureRef } from 'react-native-view-shot'
import type { ViewPicture } from './types'

export const viewPicture: ViewPicture = {
  take: (view) => captureRef(view, { format: 'png', quality: 1 }),
}
