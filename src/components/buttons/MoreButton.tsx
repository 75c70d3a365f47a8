import { Image, TouchableOpacity } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'

/** For a header: what else there is to do or to know. */
export const MoreButton = ({ onPress }: { onPress: () => void }) => (
  <TouchableOpacity
    accessibilityRole="button"
    accessibilityLabel={translate('MORE')}
    {...testID('MORE')}
    style={{ width: 60, height: 44, paddingRight: 16, alignItems: 'flex-end', justifyContent: 'center' }}
    onPress={onPress}
  >
    <Image source={require('@/assets/images/icon_more.png')} style={{ width: 24, height: 24 }} />
  </TouchableOpacity>
)
