import { decodeQR } from 'qr/decode.js'
import { pixels } from '../pixels'

/** Tried in this order: most codes are found in a small copy at once, while tiny ones need a larger copy. */
const WIDTHS = [600, 1200]
/** Unlike with a camera, there is time to search for tilted or blurred codes. */
const THOROUGH = { effort: Number.POSITIVE_INFINITY, timeLimit: 1000 }

export async function readPicture(uri: string) {
  for (const width of WIDTHS) {
    try {
      return decodeQR(await pixels.read(uri, { width }), THOROUGH)
    } catch {
      // No code was found at this size.
    }
  }
  return undefined
}
