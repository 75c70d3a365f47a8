/*
 * Adds compression to the system's picker: pictures take the path shared with browsers, videos go
 * through a native compressor with the shared limits.
 */
import { compressPicture, fileOf, systemPicker, VIDEO_BITRATE, VIDEO_SIDE } from './systemPicker'
import type { MediaPicker } from './types'

export const mediaPicker: MediaPicker = {
  ...systemPicker,
  async compress(medium) {
    if (medium.kind === 'image') return compressPicture(medium)
    // Imported only here: the import fails in builds without the native module.
    const { Video } = await import('react-native-compressor')
    const uri = await Video.compress(medium.uri, {
      compressionMethod: 'manual',
      bitrate: VIDEO_BITRATE,
      maxSize: VIDEO_SIDE,
    })
    // The type follows the compressed file's own extension; an address without one counts as mp4.
    return fileOf({ kind: 'video', uri }, uri.match(/\.(\w+)$/)?.[1] ?? 'mp4')
  },
}
