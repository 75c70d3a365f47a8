/*
 * Draws a circle whose measurements all follow from one width, with a tick image while it is
 * checked. With `onPress` it is a check box of its own for screen readers, named after the row
 * around it; without, it is a plain view and the row has to announce the state.
 */
import { useContext } from 'react'
import {
  Image,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native'
import { type Theme, withTheme } from '@/theme/kit'
import { RowName } from './rowName'

interface CircleCheckBoxProps extends Omit<ViewProps, 'style' | 'children'> {
  theme: Theme
  checked?: boolean
  /** Colour of a checked box, by default the app's tint. */
  color?: string
  /** Without it the box only shows its state. */
  onPress?: () => void
  /** Its width is the size of the circle. */
  style?: StyleProp<ViewStyle>
}

/** A round box with a tick. */
export const CircleCheckBox = withTheme(function CircleCheckBox({
  theme,
  checked,
  color = theme.tintColor,
  onPress,
  style,
  ...props
}: CircleCheckBoxProps) {
  const name = useContext(RowName)
  const given = StyleSheet.flatten(style) ?? {}
  const size = typeof given.width === 'number' ? given.width : 25
  // Later entries win: a height or radius in the given style gives way to the circle's, and the
  // checked colours cover everything before them.
  const box = [
    styles.box,
    { borderColor: theme.tintColor },
    given,
    { width: size, height: size, borderRadius: size / 2 },
    checked && { borderColor: color, backgroundColor: color },
  ]
  const tick = checked && (
    <Image
      source={require('@/assets/images/home_icon_set_device_check_white.png')}
      resizeMode="contain"
      style={{ width: size * 0.56, height: size * 0.42, tintColor: theme.normalBackgroundColor }}
    />
  )
  if (!onPress)
    return (
      <View {...props} style={box}>
        {tick}
      </View>
    )
  // The touch area grows to 44 points: a size of 25 gets 9.5 more on each side, and from 44 up
  // nothing is added. An `accessibilityLabel` among the properties replaces the row's name.
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={!!checked}
      accessibilityLabel={name}
      {...props}
      hitSlop={Math.max(0, (44 - size) / 2)}
      onPress={() => onPress()}
      style={box}
    >
      {tick}
    </Pressable>
  )
})

const styles = StyleSheet.create({
  box: { borderWidth: 1, backgroundColor: 'transparent', alignItems: 'center', justifyContent: 'center' },
})
