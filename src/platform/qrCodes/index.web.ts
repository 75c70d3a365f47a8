import { BarcodeDetector } from 'qr/decode.js'
import { Camera } from './Camera'
import { readPicture } from './readPicture'
import type { QrCodes } from './types'

// Where the browser has none of its own, the camera would fetch one from a foreign server.
if (!('BarcodeDetector' in globalThis)) Object.assign(globalThis, { BarcodeDetector })

export const qrCodes: QrCodes = { Camera, readPicture }
