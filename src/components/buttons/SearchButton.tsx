import { Image, TouchableOpacity } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'

/** For a header: opens the search of its page. */
export const SearchButton = ({ onPress }: { onPress: () => void }) => (
  <TouchableOpacity
    accessibilityRole="button"
    accessibilityLabel={translate('SEARCH_DEVICE_BRAND')}
    {...testID('SEARCH')}
    style={{ width: 60, height: 44, paddingRight: 16, alignItems: 'flex-end', justifyContent: 'center' }}
    onPress={onPress}
  >
    <Image source={require('@/assets/images/icon_search.png')} style={{ width: 24, height: 24 }} />
  </TouchableOpacity>
)
