import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import { ShadowBox } from '@/components/pictures/ShadowBox'
import { kitColours } from './look'

interface CommonBoxProps extends ViewProps {
  shadow?: boolean
  /** Of a card with a shadow; any other takes its size from the layout. */
  width?: number
  height?: number
  /** How far the shadow fades out. */
  border?: number
  opacity?: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A white card. */
export function CommonBox({ shadow, width, height, border, opacity, style, ...props }: CommonBoxProps) {
  const backgroundColor = kitColours.surface.useDynamicValue()
  const card = StyleSheet.flatten([{ backgroundColor, borderRadius: 10 }, style])
  if (!shadow) return <View {...props} style={card} />
  const radius = Number(card?.borderRadius) || 22
  return (
    <ShadowBox setting={{ width, height, radius, border: border || 8, opacity: opacity || 0.05 }}>
      <View {...props} style={[card, { width, height }]} />
    </ShadowBox>
  )
}
