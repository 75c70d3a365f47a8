import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import { decode } from 'fast-png'
import { countColours, SIDE } from './swatches'
import type { ImagePalette } from './types'

export const imagePalette: ImagePalette = {
  async read(source) {
    const reduced = ImageManipulator.manipulate(source.uri).resize({ width: SIDE, height: SIDE })
    const picture = await reduced.renderAsync()
    const { base64 = '' } = await picture.saveAsync({ format: SaveFormat.PNG, base64: true })
    const { data, channels, depth } = decode(Uint8Array.from(atob(base64), (char) => char.charCodeAt(0)))
    if (depth !== 8 || channels < 3) throw new Error(`A picture of ${channels} × ${depth} bits`)
    return countColours(data, channels)
  },
}
