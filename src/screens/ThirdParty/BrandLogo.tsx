/*
 * Draws a square white frame with the logo fitted inside it. Without an address the frame stays
 * empty but keeps its size, so rows and heads line up.
 */
import { View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { QStyleSheet } from '@/theme/kit'

/** A brand's logo, on white in both modes. */
export function BrandLogo({
  address,
  size = 40,
  corner = 4,
}: {
  address?: string
  size?: number
  corner?: number
}) {
  const styles = sheet.useDynamicStyle()
  // The border takes 1 on each side: a frame of 40 leaves 38 for the picture.
  const side = size - 2
  return (
    <View style={[styles.frame, { width: size, height: size, borderRadius: corner }]}>
      {!!address && (
        <Picture source={{ uri: address }} resizeMode="contain" style={{ width: side, height: side }} />
      )}
    </View>
  )
}

const sheet = QStyleSheet.create({
  frame: { borderWidth: 1, borderColor: '#eee', overflow: 'hidden', backgroundColor: '#fff' },
})
