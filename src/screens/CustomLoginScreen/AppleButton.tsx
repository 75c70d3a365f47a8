/*
 * Draws a round black button with Apple's logo that calls `onPress`. Both variants measure 50 by
 * 50 and share the `round` style, so they take the same room in a layout.
 */
import {
  AppleAuthenticationButton,
  AppleAuthenticationButtonStyle,
  AppleAuthenticationButtonType,
} from 'expo-apple-authentication'
import { Platform, type StyleProp, TouchableOpacity, View, type ViewStyle } from 'react-native'
import { testID } from '@/config/utils/testID'
import { Path, Svg } from '@/platform/svg'

/** On iPhones the system's own button, cut to a circle; elsewhere one that looks like it. */
export function AppleButton({ style, onPress }: { style?: StyleProp<ViewStyle>; onPress: () => void }) {
  // The system's button exists on Apple's platform only, so the others never get to render it.
  if (Platform.OS === 'ios') {
    return (
      <View style={[style, round]}>
        <AppleAuthenticationButton
          buttonType={AppleAuthenticationButtonType.SIGN_IN}
          buttonStyle={AppleAuthenticationButtonStyle.BLACK}
          cornerRadius={50}
          style={{ width: 50, height: 50 }}
          onPress={onPress}
        />
      </View>
    )
  }
  // This one is drawn by hand, so it needs its own role and label for screen readers.
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel="Apple"
      {...testID('apple')}
      style={[style, round]}
      onPress={onPress}
    >
      <Svg width={50} height={50} viewBox="0 0 50 50">
        <Path
          fill="#fff"
          d="M25.4 18.7c1.5 0 2.7-1.3 5-1.2 2 .1 3.5 1 4.4 2.4-3.7 2.3-3 7.5.8 9-1.2 3.200-3.300 6.100-5.400 6.100-1.800 0-2.500-1.100-4.700-1.100s-3 1.100-4.700 1.100c-2.900 0-6.300-5.500-6.300-10.300 0-4.500 2.900-7.100 5.900-7.100 2.200 0 3.700 1.100 5 1.100zM29.900 11.500c.2 2.700-2.100 5.200-4.700 5.100-.2-2.600 2.200-5 4.700-5.100z"
        />
      </Svg>
    </TouchableOpacity>
  )
}

/**
 * A radius of 25 is half of the 50 points of width, which makes a circle; `overflow` cuts off what
 * the content draws outside it. It comes after the caller's `style` and therefore wins where both
 * set the same property.
 */
const round = {
  borderRadius: 25,
  overflow: 'hidden',
  backgroundColor: '#000',
} as const
