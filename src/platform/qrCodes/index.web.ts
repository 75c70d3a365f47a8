import { BarcodeDetector } from 'qr/decode.js'
import { Camera } from './Camera'
import { readPicture } from './readPicture'
import type { QrCodes } from './types'

// For browsers without a BarcodeDetector: expo-camera would load one from a foreign server.
if (!('BarcodeDetector' in globalThis)) Object.assign(globalThis, { BarcodeDetector })

export const qrCodes: QrCodes = { Camera, readPicture }
