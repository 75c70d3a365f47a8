import { decodeQR } from 'qr/decode.js'
import { pixels } from '../pixels'

/** Most codes are found in a small copy at once; one that is far away needs a larger one. */
const WIDTHS = [600, 1200]
/** A picture stands still: there is time for codes that are tilted or blurred. */
const PATIENT = { effort: Number.POSITIVE_INFINITY, timeLimit: 1000 }

export async function readPicture(uri: string) {
  for (const width of WIDTHS) {
    try {
      return decodeQR(await pixels.read(uri, { width }), PATIENT)
    } catch {
      // No code, as far as can be seen at this size.
    }
  }
  return undefined
}
