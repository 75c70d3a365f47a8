import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import { ShadowBox, type ShadowSetting } from '@/components/pictures/ShadowBox'
import { splitStyle } from './splitStyle'

export interface CardProps extends ViewProps {
  shadow?: boolean
  /** Only used with a shadow: other cards get their size from the style and the layout. */
  width?: number
  height?: number
  /** How far the shadow fades out around the card. */
  border?: number
  style?: StyleProp<ViewStyle>
}

interface Props extends Omit<CardProps, 'border'> {
  setting: ShadowSetting
}

/** A view with an optional shadow: the base of the panels' two cards, CommonBox and CommontBox. */
export function ShadowCard({ shadow, width, height, setting, style, ...props }: Props) {
  const card = StyleSheet.flatten(style) ?? {}
  if (!shadow) return <View {...props} style={card} />
  const [place, look] = splitStyle(card)
  const size = { width: width ?? card.width, height: height ?? card.height } as ShadowSetting
  return (
    <ShadowBox setting={{ ...setting, ...size, radius: Number(card.borderRadius) || 22, style: place }}>
      <View {...props} style={[look, size]} />
    </ShadowBox>
  )
}
