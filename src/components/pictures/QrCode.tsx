import encodeQR from 'qr'
import { useMemo } from 'react'
import { View } from 'react-native'
import Svg, { Path } from 'react-native-svg'

/** A QR code. Cameras need a white margin around it, which the caller draws. */
export function QrCode({ text, size }: { text: string; size: number }) {
  const rows = useMemo(() => encodeQR(text, 'raw', { border: 1 }), [text])
  const inside = rows.length - 2
  // One path: between several, thin lines would show.
  const path = rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : ''))).join('')
  return (
    <View testID="QR_CODE">
      <Svg width={size} height={size} viewBox={`1 1 ${inside} ${inside}`}>
        <Path d={path} fill="#000" />
      </Svg>
    </View>
  )
}
