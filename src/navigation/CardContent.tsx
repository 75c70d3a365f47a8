import { useContext } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

interface Props extends ViewProps {
  enabled: boolean
  layout: object
}

/**
 * Replaces React Navigation's CardContent (metro.config.js), so that pages end above the phone's navigation bar, which
 * takes the touches there. `enabled` and `layout` are for pages that scroll the whole document in browsers; the app has
 * none.
 */
export function CardContent({ enabled, layout, style, ...rest }: Props) {
  const paddingBottom = useContext(SafeAreaInsetsContext)?.bottom
  return <View {...rest} pointerEvents="box-none" style={[styles.card, { paddingBottom }, style]} />
}

const styles = StyleSheet.create({ card: { flex: 1, overflow: 'hidden' } })
