/*
 * Draws a round mark from a bordered view and, when checked, an SVG tick inside it. The caller's
 * style can resize the ring, and the tick's size is worked out from that width.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { type Theme, withTheme } from '@/theme/kit'

export const Tick = ({ size, color }: { size: number; color: string }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path
      d="M4 12.5 9.5 18 20 7"
      fill="none"
      stroke={color}
      strokeWidth={3.4}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
)

/**
 * A ring, filled with a tick once it is `checked`.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const CheckMark = withTheme(function CheckMark(props: {
  theme: Theme
  checked?: boolean
  style?: StyleProp<ViewStyle>
}) {
  const { theme, checked, style } = props
  const { width } = StyleSheet.flatten(style) ?? {}
  // Half the ring's width plus 2: a width of 30 gives 17, and the default 22 gives 13. A width
  // that isn't a number, such as a percentage, also gets 13.
  const size = typeof width === 'number' ? width / 2 + 2 : 13
  return (
    <View style={[styles.ring, style, checked && { backgroundColor: theme.tintColor, borderWidth: 0 }]}>
      {checked && <Tick size={size} color={theme.normalBackgroundColor} />}
    </View>
  )
})

const styles = StyleSheet.create({
  ring: {
    width: 22,
    height: 22,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: '#ddd',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
