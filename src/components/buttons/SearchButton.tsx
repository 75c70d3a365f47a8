import { translate } from '@/config/i18n/translate'
import { HeaderIcon } from './HeaderIcon'

/** For a header: opens the search of its page. */
export const SearchButton = ({ onPress }: { onPress: () => void }) => (
  <HeaderIcon
    id="SEARCH"
    name={translate('SEARCH_DEVICE_BRAND')}
    icon={require('@/assets/images/icon_search.png')}
    onPress={onPress}
  />
)
