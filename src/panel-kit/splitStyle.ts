import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

const PLACE = /^(margin|inset|start$|end$|left$|right$|top$|bottom$|position$|alignSelf$|flex(Grow|Shrink)?$)/

/** Splits the style of a component with a shadow: its position is for the shadow's view, its look for the component. */
export function splitStyle(style: StyleProp<ViewStyle>): [place: ViewStyle, look: ViewStyle] {
  const entries = Object.entries(StyleSheet.flatten(style) ?? {})
  const part = (place: boolean) => Object.fromEntries(entries.filter(([name]) => PLACE.test(name) === place))
  return [part(true), part(false)]
}
