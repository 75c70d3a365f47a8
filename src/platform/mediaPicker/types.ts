import type { ImagePickerOptions } from 'expo-image-picker'
import type { PickedFile } from '../formFile/types'

export type PickerSettings = ImagePickerOptions

export interface Medium {
  kind: 'image' | 'video'
  uri: string
}

export interface MediaPicker {
  /** Opens the camera; undefined if the user cancels. */
  capture(settings: PickerSettings): Promise<Medium | undefined>
  /** Opens the photo library; only the first chosen medium is returned. */
  choose(settings: PickerSettings): Promise<Medium | undefined>
  /** A smaller copy for an upload. */
  compress(medium: Medium): Promise<PickedFile>
}
