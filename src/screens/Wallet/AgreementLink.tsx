import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'

/** Link to the terms of purchase, for use within a text. */
export const AgreementLink = ({ onPress }: { onPress: () => void }) => (
  <FontText
    {...testID('CHARGE_AGREEMENT')}
    accessibilityRole="link"
    style={{ color: 'rgb(89,130,198)' }}
    onPress={onPress}
  >
    {translate('CHARGE_AGREEMENT')}
  </FontText>
)
