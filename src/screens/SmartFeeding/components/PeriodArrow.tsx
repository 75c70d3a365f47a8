/*
 * Draws one arrow image for both directions: `isBack` mirrors it with a `scaleX` of -1 and
 * switches the test ID and the spoken label. It knows no dates; the parent moves the period in
 * `onPress`. The 36 by 36 button reacts to touches 10 further out on each side.
 */
import { TouchableOpacity } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'

interface Props {
  /** Points to the period before. */
  isBack?: boolean
  /**
   * Blocks presses and also halves the opacity.
   */
  disabled?: boolean
  onPress: () => void
}

/** Button to the period before or after the one on show. */
export const PeriodArrow = ({ isBack, disabled, onPress }: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    {...testID(isBack ? 'EARLIER' : 'LATER')}
    accessibilityLabel={translate(isBack ? 'EARLIER' : 'LATER')}
    disabled={disabled}
    hitSlop={10}
    style={{
      width: 36,
      height: 36,
      alignItems: 'center',
      justifyContent: 'center',
      opacity: disabled ? 0.5 : 1,
      transform: [{ scaleX: isBack ? -1 : 1 }],
    }}
    onPress={onPress}
  >
    <Picture source={require('@/assets/images/arrow_right_gray.png')} style={{ width: 7, height: 13 }} />
  </TouchableOpacity>
)
