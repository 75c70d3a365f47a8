import { CameraView } from 'expo-camera'
import { useRef } from 'react'
import type { QrCameraProps } from './types'

const CODES = { barcodeTypes: ['qr' as const] }

export function Camera({ hasLight, onRead, style }: QrCameraProps) {
  // In browsers CameraView keeps calling the first function that it got.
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
