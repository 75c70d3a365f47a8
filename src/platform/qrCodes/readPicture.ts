import { decodeQR } from 'qr/decode.js'
import { pixels } from '../pixels'

/** Most codes are found in a small copy at once; one that is far away needs a larger one. */
const WIDTHS = [600, 1200]

export async function readPicture(uri: string) {
  for (const width of WIDTHS) {
    try {
      return decodeQR(await pixels.read(uri, { width }))
    } catch {
      // No code, as far as can be seen at this size.
    }
  }
  return undefined
}
