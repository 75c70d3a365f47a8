/*
 * Scales a picture natively, saves it as PNG, which loses nothing, and decodes that into plain
 * bytes. The file travels as base64 text.
 */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { decode } from 'fast-png'
import type { PictureReader } from './types'

export const pixels: PictureReader = {
  async read(uri, size) {
    const picture = await ImageManipulator.manipulate(uri).resize(size).renderAsync()
    const { base64 = '' } = await picture.saveAsync({ format: SaveFormat.PNG, base64: true })
    // `atob` gives one character for each byte, with codes from 0 to 255.
    const read = decode(Uint8Array.from(atob(base64), (char) => char.charCodeAt(0)))
    const { data, width, height, channels, depth } = read
    // Refuses grey pictures and packed pixels, since callers rely on at least red, green and blue,
    // one byte each.
    if (depth < 8 || channels < 3)
      throw new Error(`Pictures with ${channels} channels of ${depth} bits are not supported`)
    // An iPhone may write 16 bits for each colour; eight are enough.
    const bytes = depth === 16 ? Uint8Array.from(data, (value) => value >> 8) : (data as Uint8Array)
    return { data: bytes, width, height, channels }
  },
}
