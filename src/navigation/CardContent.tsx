import { StyleSheet, View, type ViewProps } from 'react-native'

interface Props extends ViewProps {
  enabled: boolean
  layout: object
}

/** The stack's own one measures the document at each opening, for pages that scroll with it. None of ours does. */
export const CardContent = ({ enabled, layout, style, ...rest }: Props) => (
  <View {...rest} pointerEvents="box-none" style={[styles.card, style]} />
)

const styles = StyleSheet.create({ card: { flex: 1, overflow: 'hidden' } })
