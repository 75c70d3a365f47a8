/*
 * Draws a dismiss control by turning the plus picture 45 degrees, so the image used for adding
 * also serves for closing. The cross follows the theme unless the caller gives a colour, and the
 * caller's style goes to the touch area, not to the picture.
 */
import {
  type ColorValue,
  Image,
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  type ViewStyle,
} from 'react-native'
import { translate } from '@/config/i18n/translate'
import { DynamicColors } from '@/theme/kit'

interface Props {
  onPress?: () => void
  /** Size of the cross; the area that takes taps is larger. */
  size?: number
  color?: ColorValue
  style?: StyleProp<ViewStyle>
}

/** The cross that closes a sheet or dialog. */
export function CloseButton({ onPress, size = 16, color, style }: Props) {
  // Read even when `color` is given, because a hook has to run at every rendering.
  const tintColor = DynamicColors.titleTextColor.useDynamicValue()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={translate('CLOSE')}
      style={[styles.area, style]}
      onPress={() => onPress?.()}
    >
      <Image
        source={require('@/assets/images/add.png')}
        style={[styles.cross, { width: size, height: size, tintColor: color ?? tintColor }]}
      />
    </TouchableOpacity>
  )
}

/**
 * At the default size of 16, (44 - 16) / 2 = 14 points on each side of the cross still take taps.
 */
const styles = StyleSheet.create({
  area: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { transform: [{ rotate: '45deg' }] },
})
