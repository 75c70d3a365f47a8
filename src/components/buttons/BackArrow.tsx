/*
 * Draws a tinted arrow that leaves the way back entirely to `onPress`. The padding around the
 * 22-point picture enlarges the touch area to 45 by 44 points, so keep it when changing the
 * header's spacing.
 */
import { Image, TouchableOpacity } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { QDynamicValue } from '@/theme/kit'

const colour = new QDynamicValue('#2B2B2B', '#E8E8E8')

/** For a header whose way back isn't simply the page before. */
export const BackArrow = ({ onPress }: { onPress: () => void }) => (
  <TouchableOpacity
    accessibilityRole="button"
    accessibilityLabel={translate('GO_BACK')}
    style={{ paddingVertical: 11, paddingLeft: 1, paddingRight: 22 }}
    onPress={onPress}
  >
    <Image
      source={require('@/assets/images/icon_arrow_back.png')}
      style={{ width: 22, height: 22, tintColor: colour.useDynamicValue() } as object}
      resizeMode="contain"
    />
  </TouchableOpacity>
)
