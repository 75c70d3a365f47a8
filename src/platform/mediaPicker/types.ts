import type { ImagePickerOptions } from 'expo-image-picker'
import type { PickedFile } from '../formFile/types'

export type PickerSettings = ImagePickerOptions

export interface Medium {
  kind: 'image' | 'video'
  uri: string
}

export interface MediaPicker {
  /** Opens the camera. Nothing comes back from somebody who changed their mind. */
  capture(settings: PickerSettings): Promise<Medium | undefined>
  /** Opens the library; of several chosen ones the first counts. */
  choose(settings: PickerSettings): Promise<Medium | undefined>
  /** A smaller copy, ready to be sent. */
  compress(medium: Medium): Promise<PickedFile>
}
