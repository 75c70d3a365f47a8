/*
 * Draws an eye icon that acts as a switch, checked while the content is visible. The parent holds
 * the state and flips it in onPress.
 */
import { Image, type StyleProp, StyleSheet, TouchableOpacity, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { DynamicColors } from '@/theme/kit'

interface Props {
  /**
   * Selects the icon and, inverted, the checked state.
   */
  isHidden?: boolean
  /** Accessible name: what is shown or hidden. */
  label?: string
  onPress: () => void
  /**
   * Comes after the default area, so it can change its size.
   */
  style?: StyleProp<ViewStyle>
}

/** A button that shows and hides something, such as a typed password. */
export const PasswordEye = ({ isHidden, label, onPress, style }: Props) => (
  <TouchableOpacity
    accessibilityRole="switch"
    accessibilityLabel={label ?? translate('PASSWORD')}
    aria-checked={!isHidden}
    onPress={onPress}
    style={[styles.area, style]}
  >
    <Image
      source={
        isHidden
          ? require('@/assets/images/login/login_icon_psw_show.png')
          : require('@/assets/images/login/login_icon_psw_hiding.png')
      }
      style={{ width: 20, height: 20, tintColor: DynamicColors.subTitleTextColor.useDynamicValue() }}
    />
  </TouchableOpacity>
)

/**
 * Larger than the icon of 20 by 20, to be easier to hit.
 */
const styles = StyleSheet.create({
  area: { width: 52, height: 50, alignItems: 'center', justifyContent: 'center' },
})
