/*
 * Adds compression in the browser to the system's picker. Videos are converted to MP4 by
 * mediabunny, which is loaded only when the first video needs it.
 */
import { compressPicture, fileOf, systemPicker, VIDEO_BITRATE, VIDEO_SIDE } from './systemPicker'
import type { MediaPicker, Medium } from './types'

async function compressVideo(medium: Medium) {
  const { ALL_FORMATS, BlobSource, BufferTarget, Conversion, Input, Mp4OutputFormat, Output, Quality } =
    await import('mediabunny')
  const source = new BlobSource(await (await fetch(medium.uri)).blob())
  const target = new BufferTarget()
  const conversion = await Conversion.init({
    input: new Input({ source, formats: ALL_FORMATS }),
    output: new Output({ format: new Mp4OutputFormat(), target }),
    async video(track) {
      const [width, height] = await Promise.all([track.getDisplayWidth(), track.getDisplayHeight()])
      // Only the longer side is limited and the other follows in proportion: 1920 × 1080 gets a
      // width of 1000, while 800 × 600 keeps its size.
      const longer = width > height ? 'width' : 'height'
      return {
        quality: new Quality({ bitrate: VIDEO_BITRATE }),
        ...(Math.max(width, height) > VIDEO_SIDE && { [longer]: VIDEO_SIDE }),
      }
    },
  })
  // `target.buffer` is null until this has finished.
  await conversion.execute()
  const uri = URL.createObjectURL(new Blob([target.buffer!], { type: 'video/mp4' }))
  return fileOf({ kind: 'video', uri }, 'mp4')
}

export const mediaPicker: MediaPicker = {
  ...systemPicker,
  compress: (medium) => (medium.kind === 'image' ? compressPicture(medium) : compressVideo(medium)),
}
