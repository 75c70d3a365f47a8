/*
 * Draws a round power button and reports the opposite of `isOn` when it is pressed. It keeps no
 * state, so its look changes only when the parent passes new props. `netStatus` decides what is
 * drawn: 0 and 1 give the spinner, 2 the button, and other values nothing.
 */
import { ActivityIndicator, TouchableOpacity } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { translate } from '@/config/i18n/translate'
import { QStyleSheet, type Theme, withTheme } from '@/theme/kit'

interface Props {
  theme: Theme
  netStatus?: number
  isOn: boolean
  onChange: (isOn: boolean) => void
}

const CONNECTED = 2

/** Switches an appliance on and off; a spinner until it is connected. */
export const PowerControl = withTheme(function PowerControl({ theme, netStatus, isOn, onChange }: Props) {
  // The two colours swap places: when on, the tint fills the circle and the ground colour draws
  // the sign.
  const { tintColor, normalBackgroundColor: ground } = theme
  if (netStatus === 0 || netStatus === 1) return <ActivityIndicator size="small" color={tintColor} />
  // An undefined `netStatus` ends here too, so there is no spinner without a reported state.
  if (netStatus !== CONNECTED) return null
  // The slop of 7 on both sides widens the touch area from 30 to 44.
  return (
    <TouchableOpacity
      accessibilityRole="switch"
      accessibilityLabel={translate('开关')}
      aria-checked={isOn}
      hitSlop={7}
      style={[sheet.style.button, { backgroundColor: isOn ? tintColor : ground }]}
      onPress={() => onChange(!isOn)}
    >
      <Svg width={18} height={18} viewBox="0 0 24 24">
        <Path
          d="M12 3.5v8M7.3 6.6a8 8 0 1 0 9.4 0"
          fill="none"
          stroke={isOn ? ground : tintColor}
          strokeWidth={2}
          strokeLinecap="round"
        />
      </Svg>
    </TouchableOpacity>
  )
})

const sheet = QStyleSheet.create({
  button: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
})
