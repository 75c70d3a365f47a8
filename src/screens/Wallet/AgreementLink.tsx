import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

/** Link to the terms of purchase, for use within a text. */
export const AgreementLink = ({ onPress }: { onPress: () => void }) => (
  <FontText
    {...testID('CHARGE_AGREEMENT')}
    accessibilityRole="link"
    style={sheet.useDynamicStyle().link}
    onPress={onPress}
  >
    {translate('CHARGE_AGREEMENT')}
  </FontText>
)

const sheet = QStyleSheet.create({ link: { color: new QDynamicValue('#3B64AE', '#89ABEB') } })
