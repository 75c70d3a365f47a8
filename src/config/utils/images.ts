import { File, Paths } from 'expo-file-system'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'

/** Scales an image to a width and hands it over as a JPEG data URL; the smaller, the stronger compressed. */
export async function canvasDataURL(address: string, width: number, target: (dataURL: string) => void) {
  const image = await ImageManipulator.manipulate(address).renderAsync()
  const scaled = await ImageManipulator.manipulate(image).resize({ width }).renderAsync()
  const { base64 } = await scaled.saveAsync({
    format: SaveFormat.JPEG,
    compress: Math.min(1, width / image.width),
    base64: true,
  })
  target(`data:image/jpeg;base64,${base64}`)
}

/** React Native can't make a Blob from bytes: a file in the cache folder serves as one. */
export function dataURLtoBlob(dataURL: string): Blob | undefined {
  const type = dataURL.match(/^[^,]*?:([^;,]+);/)?.[1]
  if (!type) return undefined
  const file = new File(Paths.cache, `${Date.now()}.${type.split('/')[1]}`)
  file.create({ overwrite: true })
  file.writeSync(Uint8Array.from(atob(dataURL.slice(dataURL.indexOf(',') + 1)), (char) => char.charCodeAt(0)))
  return file
}
