import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import { ShadowBox } from '@/components/ShadowBox'

interface Props extends ViewProps {
  shadow?: boolean
  /** Of a card with a shadow; any other takes its size from the layout. */
  width?: number
  height?: number
  /** How far the shadow fades out. */
  border?: number
  style?: StyleProp<ViewStyle>
}

/** Where the card stands, which its shadow then decides. */
const PLACE = /^(margin|inset|start$|end$|left$|right$|top$|bottom$|position$|alignSelf$|flex(Grow|Shrink)?$)/

/** A white card. Panels rely on its name and properties. */
export function CommontBox({ shadow, width, height, border, style, ...props }: Props) {
  const card: ViewStyle = { ...styles.card, ...StyleSheet.flatten(style) }
  if (!shadow) return <View {...props} style={card} />
  const part = (place: boolean) =>
    Object.fromEntries(Object.entries(card).filter(([name]) => PLACE.test(name) === place))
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
        style: part(true),
      }}
    >
      <View {...props} style={[part(false), size]} />
    </ShadowBox>
  )
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 20, backgroundColor: '#fff', borderRadius: 10 },
})
