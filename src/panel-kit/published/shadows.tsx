/*
 * Provides two kinds of shadow: a box shadow passed on from the app, and a gradient strip that
 * lies just outside the top or bottom edge of its children.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { type ColorValue, View } from 'react-native'
import { ShadowBox } from '@/components/pictures/ShadowBox'

export { ShadowBox as BoxShadow }

interface BorderSetting {
  width?: number
  color?: ColorValue
  /** How far the shadow fades out. */
  border?: number
  opacity?: number
  side?: 'top' | 'bottom'
}

/** A shadow above or below its children. */
export function BorderShadow({ setting = {}, children }: { setting?: BorderSetting; children?: ReactNode }) {
  // With the defaults the strip is 8 high and placed at `bottom: -8`, so it starts right at the
  // edge and takes up no room in the layout.
  const { width, color = '#000', border = 8, opacity = 0.2, side = 'bottom' } = setting
  // The gradient runs downwards. For a shadow on top the two are swapped, so that the dark end
  // still touches the children.
  const colours = [color, 'transparent'] as const
  return (
    <View style={{ width }}>
      {children}
      <LinearGradient
        pointerEvents="none"
        colors={side === 'bottom' ? colours : [colours[1], colours[0]]}
        style={{
          position: 'absolute',
          left: 0,
          right: 0,
          height: border,
          opacity,
          [side]: -border,
        }}
      />
    </View>
  )
}
