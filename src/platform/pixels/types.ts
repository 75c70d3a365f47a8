interface Pixels {
  width: number
  height: number
  /** Row by row, the `channels` of each pixel from 0 to 255: red, green, blue and, as a fourth one, opacity. */
  data: Uint8Array | Uint8ClampedArray
  channels: number
}

export interface PictureReader {
  /** The pixels of a scaled picture; without `height` it keeps its proportions. Rejects when it can't be read. */
  read(uri: string, size: { width: number; height?: number }): Promise<Pixels>
}
