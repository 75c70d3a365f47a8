/*
 * Draws a coloured box with an icon, a text and, if wanted, a button below them. One flag, worked
 * out from the type, picks the background, the icon and the colour of the button's label together.
 * The component keeps no state, and a press goes straight to the caller.
 */
import { Image, type StyleProp, StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { FontText } from '@/theme/FontText'

interface Props {
  info?: string
  /** A tip is blue, a warning red. */
  type?: 'tip' | 'warn'
  /** Text of the button; without it there is none. */
  clickText?: string
  /**
   * Reached only through the button, so it is not called without `clickText`.
   */
  onPress?: () => void
  /**
   * Goes to the row around the button, not to the button itself; it can move the button to the
   * other side, for example.
   */
  buttonStyle?: StyleProp<ViewStyle>
  /**
   * Comes last in the list, so it can replace the background colour, too.
   */
  style?: StyleProp<ViewStyle>
}

/** A coloured box with a tip or a warning. Downloaded panels use it: its properties keep their names and meanings. */
export function WarningTipBar({ info, type, clickText, onPress, buttonStyle, style }: Props) {
  // A missing type counts as a warning and gives the red box.
  const isTip = type === 'tip'
  return (
    <View style={[styles.box, { backgroundColor: isTip ? '#05B6DF' : '#f0403e' }, style]}>
      <View style={styles.row}>
        {isTip ? (
          <Image source={require('@/assets/images/pop_icon_warn.png')} style={styles.icon} />
        ) : (
          <Svg width={20} height={20} viewBox="0 0 20 20" fill="none" stroke="#fff" strokeLinecap="round">
            <Circle cx={10} cy={10} r={8.5} strokeWidth={1.5} />
            <Path d="M10 5.5v5.5M10 14v.1" strokeWidth={1.8} />
          </Svg>
        )}
        <FontText numberOfLines={10} style={styles.text}>
          {info}
        </FontText>
      </View>
      {!!clickText && (
        <View style={[styles.end, buttonStyle]}>
          <TouchableOpacity accessibilityRole="button" style={styles.button} onPress={onPress}>
            <FontText style={[styles.label, { color: isTip ? '#666' : '#f0403e' }]}>{clickText}</FontText>
          </TouchableOpacity>
        </View>
      )}
    </View>
  )
}

/**
 * The text takes the width left beside the icon and wraps there. The button's radius is half its
 * least height, which makes its ends round.
 */
const styles = StyleSheet.create({
  box: { borderRadius: 6, padding: 12 },
  row: { flexDirection: 'row' },
  icon: { width: 20, height: 20 },
  text: { flex: 1, minWidth: 0, marginLeft: 8, fontSize: 14, lineHeight: 20, color: '#fff' },
  end: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: 8 },
  button: {
    minWidth: 70,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  label: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
})
