import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { decode } from 'fast-png'
import type { PictureReader } from './types'

export const pixels: PictureReader = {
  async read(uri, size) {
    const picture = await ImageManipulator.manipulate(uri).resize(size).renderAsync()
    const { base64 = '' } = await picture.saveAsync({ format: SaveFormat.PNG, base64: true })
    const read = decode(Uint8Array.from(atob(base64), (char) => char.charCodeAt(0)))
    const { data, width, height, channels, depth } = read
    if (depth !== 8 || channels < 3) throw new Error(`A picture of ${channels} × ${depth} bits`)
    return { data: data as Uint8Array, width, height, channels }
  },
}
