import { StyleSheet, View } from 'react-native'
import { tavemiTheme } from '@/theme/palettes'

/** A light ground behind the content of a page; touches go through it. */
export const PageBackgroundLayer = () => <View style={styles.layer} />

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    backgroundColor: tavemiTheme.LIGHT_GARY_COLOR,
    pointerEvents: 'none',
  },
})
