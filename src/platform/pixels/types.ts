interface Pixels {
  width: number
  height: number
  /** Three or four numbers from 0 to 255 a point, row by row: red, green, blue and, if it is there, opacity. */
  data: Uint8Array | Uint8ClampedArray
  channels: number
}

export interface PictureReader {
  /** A picture in another size; without a height it keeps its shape. Throws when it can't be read. */
  read(uri: string, size: { width: number; height?: number }): Promise<Pixels>
}
