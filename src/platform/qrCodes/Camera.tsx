import { CameraView } from 'expo-camera'
import { useRef } from 'react'
import type { QrCameraProps } from './types'

const CODES = { barcodeTypes: ['qr' as const] }

export function Camera({ hasLight, onRead, style }: QrCameraProps) {
  // Browsers keep the first function that they get.
  const latest = useRef(onRead)
  latest.current = onRead
  return (
    <CameraView
      style={style}
      enableTorch={hasLight}
      barcodeScannerSettings={CODES}
      onBarcodeScanned={({ data }) => latest.current(data)}
    />
  )
}
