/*
 * Draws a box around its children with a boxShadow put together from the setting. The radius and
 * the shadow come after the setting's own `style` in the list, so they win over it.
 */
import type { ReactNode } from 'react'
import { type ColorValue, type StyleProp, View, type ViewStyle } from 'react-native'
import { splitColour, withOpacity } from '@/theme/splitColour'

export interface ShadowSetting {
  width?: number
  height?: number
  color?: ColorValue
  /** How far the shadow fades out around the box. */
  border?: number
  radius?: number
  opacity?: number
  x?: number
  y?: number
  style?: StyleProp<ViewStyle>
}

/**
 * Multiplies the colour's own opacity instead of replacing it: a colour with opacity 0.5, faded by
 * 0.4, ends at 0.2.
 */
function fade(colour: ColorValue, by: number) {
  const { rgb, opacity } = splitColour(colour)
  return withOpacity(rgb, opacity * by)
}

/** A soft shadow around one box of known size. */
export function ShadowBox({ setting = {}, children }: { setting?: ShadowSetting; children?: ReactNode }) {
  const { width, height, color = '#000', border = 0, radius = 0, opacity = 1, x = 0, y = 0 } = setting
  return (
    <View
      style={[
        setting.style,
        {
          width,
          height,
          borderRadius: radius,
          boxShadow: `${x}px ${y}px ${border}px ${fade(color, opacity)}`,
        },
      ]}
    >
      {children}
    </View>
  )
}
