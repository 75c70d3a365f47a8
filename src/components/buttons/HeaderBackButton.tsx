/*
 * Draws the arrow and leaves the way back to the caller: a press calls `onPress` if there is one
 * and otherwise does nothing. The arrow's default colour is a theme value, exported so that other
 * code can match it.
 */
import { type ColorValue, Image, type StyleProp, TouchableOpacity, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { QDynamicValue } from '@/theme/kit'

export const arrowColour = new QDynamicValue('#2B2B2B', '#E8E8E8')

interface Props {
  color?: ColorValue
  style?: StyleProp<ViewStyle>
  onPress?: () => void
}

/** The back button of all headers. Pages without the navigator's header place it themselves. */
export function HeaderBackButton({ color, style, onPress }: Props) {
  const defaultColour = arrowColour.useDynamicValue()
  // The padding brings the 22-point arrow to a touch area of 44 by 44. The extra width is all at
  // the right, so that the arrow itself stays at the left edge.
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={translate('GO_BACK')}
      style={[{ paddingVertical: 11, paddingRight: 22 }, style]}
      onPress={() => onPress?.()}
    >
      <Image
        source={require('@/assets/images/icon_arrow_back.png')}
        style={{ width: 22, height: 22, tintColor: color ?? defaultColour } as object}
        resizeMode="contain"
      />
    </TouchableOpacity>
  )
}
