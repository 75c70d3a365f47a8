/*
 * Shows one of two kinds of picture in a touch area of 44 points: a name selects a drawing, while
 * an image source goes to `Image`. Both are drawn at the same size and in the same colour, which
 * is the caller's or else the theme's tint.
 */
import {
  type ColorValue,
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  type ViewStyle,
} from 'react-native'
import type { DrawingName } from '@/components/icons/drawings'
import { Drawing } from '@/components/pictures/SvgIcon'
import { testID } from '@/config/utils/testID'
import { DynamicColors } from '@/theme/kit'

interface Props {
  id: string
  /** For screen readers. */
  name: string
  /**
   * The type at run time makes the choice: a string is taken for a drawing's name, so a remote
   * image has to come as an object with `uri`.
   */
  icon: ImageSourcePropType | DrawingName
  color?: ColorValue
  style?: StyleProp<ViewStyle>
  onPress: () => void
}

/**
 * Leaves (44 - 20) / 2 = 12 points around the picture that take taps as well.
 */
const SIZE = 20

/** A button that shows only a picture, for a line that has several. */
export function IconButton({ id, name, icon, color, style, onPress }: Props) {
  const tint = DynamicColors.tintColor.useDynamicValue()
  const iconColour = color ?? tint
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID(id)}
      accessibilityLabel={name}
      style={[styles.button, style]}
      onPress={onPress}
    >
      {typeof icon === 'string' ? (
        <Drawing name={icon} width={SIZE} height={SIZE} fill={String(iconColour)} />
      ) : (
        <Image source={icon} style={{ width: SIZE, height: SIZE, tintColor: iconColour }} />
      )}
    </TouchableOpacity>
  )
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
})
