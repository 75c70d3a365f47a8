import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import { ShadowBox } from '@/components/pictures/ShadowBox'
import { splitStyle } from './splitStyle'

interface Props extends ViewProps {
  shadow?: boolean
  /** Of a card with a shadow; any other takes its size from the layout. */
  width?: number
  height?: number
  /** How far the shadow fades out. */
  border?: number
  style?: StyleProp<ViewStyle>
}

/** A white card. Panels rely on its name and properties. */
export function CommontBox({ shadow, width, height, border, style, ...props }: Props) {
  const card: ViewStyle = { ...styles.card, ...StyleSheet.flatten(style) }
  if (!shadow) return <View {...props} style={card} />
  const [place, look] = splitStyle(card)
  const radius = Number(card.borderRadius) || 22
  const size = { width: width ?? card.width, height: height ?? card.height }
  return (
    <ShadowBox
      setting={{
        ...(size as { width?: number; height?: number }),
        border: border || 6,
        radius,
        opacity: 0.03,
        y: 2,
        style: place,
      }}
    >
      <View {...props} style={[look, size]} />
    </ShadowBox>
  )
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 20, backgroundColor: '#fff', borderRadius: 10 },
})
