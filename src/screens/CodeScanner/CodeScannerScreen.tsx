import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef } from 'react'
import { useLeave } from '@/components/hooks/useLeave'
import { serveScans } from '@/stores/scannedCodes/scanner'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { QrScannerView } from './QrScannerView'

/** Scans one code for the page that has asked for it, and closes. */
export default function CodeScannerScreen() {
  const leave = useLeave()
  const finishScan = useRef<ReturnType<typeof serveScans>>(undefined)

  useEffect(() => {
    finishScan.current = serveScans()
    return () => void finishScan.current?.()
  }, [])
  useFocusEffect(useCallback(() => DarkStatusBar.setBarStyle('light-content'), []))

  // The camera goes on reading while the page closes: only the first code counts.
  return <QrScannerView onScanned={(text) => finishScan.current?.(text) && leave()} />
}

CodeScannerScreen.navigationOptions = { headerTintColor: '#fff' }
