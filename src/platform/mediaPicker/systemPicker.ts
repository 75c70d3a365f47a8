/*
 * Opens the system's camera or photo library, reduces the answer to one medium, and prepares files
 * for an upload. Both versions of `compress` build on `compressPicture`, `fileOf` and the limits
 * for videos, so a change here affects phones and browsers.
 */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { type ImagePickerResult, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker'
import type { PickedFile } from '../formFile/types'
import type { MediaPicker, Medium } from './types'

export const VIDEO_BITRATE = 1_500_000
export const VIDEO_SIDE = 1000
const PICTURE_WIDTH = 720
const PICTURE_QUALITY = 0.3

/**
 * A cancelled picker gives null for `assets`, which becomes undefined here.
 */
const first = ({ assets }: ImagePickerResult): Medium | undefined => {
  const asset = assets?.[0]
  if (!asset?.uri) return undefined
  return { kind: asset.type === 'video' ? 'video' : 'image', uri: asset.uri }
}

export const systemPicker: Pick<MediaPicker, 'capture' | 'choose'> = {
  capture: async (settings) => first(await launchCameraAsync(settings)),
  choose: async (settings) => first(await launchImageLibraryAsync(settings)),
}

/** A file as the upload service expects it, with its kind and extension as type: "image/jpg". */
export function fileOf({ kind, uri }: Medium, extension: string): PickedFile {
  // Only the last extension is replaced: ".../a.b.png" with "jpg" becomes "a.b.jpg".
  const base = uri.slice(uri.lastIndexOf('/') + 1).replace(/\.[^.]*$/, '')
  return { uri, type: `${kind}/${extension}`, name: `${base}.${extension}` }
}

/**
 * Renders twice: the first pass tells the real width, on which the second depends.
 */
export async function compressPicture(original: Medium) {
  // Phones load the picture at this size, which saves memory; browsers ignore `maxWidth`.
  const picture = await ImageManipulator.manipulate(original.uri, { maxWidth: PICTURE_WIDTH }).renderAsync()
  const { width } = picture
  const smaller = ImageManipulator.manipulate(picture)
  // Narrower pictures aren't enlarged. The height follows from the width: 1440 × 1080 becomes 720
  // × 540.
  if (width > PICTURE_WIDTH) smaller.resize({ width: PICTURE_WIDTH })
  const { uri } = await (await smaller.renderAsync()).saveAsync({
    format: SaveFormat.JPEG,
    compress: PICTURE_QUALITY,
  })
  return fileOf({ kind: 'image', uri }, 'jpg')
}
