/*
 * Joins the live camera and the picture reader in one object.
 */
import { Camera } from './Camera'
import { readPicture } from './readPicture'
import type { QrCodes } from './types'

export const qrCodes: QrCodes = { Camera, readPicture }
