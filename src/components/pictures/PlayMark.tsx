/*
 * Draws a white play symbol at half the given size in the middle of a half-transparent black disc,
 * whose radius follows from that size.
 */
import { StyleSheet, View } from 'react-native'
import { Drawing } from './SvgIcon'

/** The round play icon over a paused video. */
export const PlayMark = ({ size = 50 }: { size?: number }) => (
  <View style={[styles.mark, { width: size, height: size, borderRadius: size / 2 }]}>
    <Drawing name="HelpPlay" width={size / 2} height={size / 2} fill="#fff" />
  </View>
)

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.5)' },
})
