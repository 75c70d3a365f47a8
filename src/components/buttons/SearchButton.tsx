import { translate } from '@/config/i18n/translate'
import { HeaderIcon } from './HeaderIcon'

/** A header button that opens the page's search. */
export const SearchButton = ({ onPress }: { onPress: () => void }) => (
  <HeaderIcon
    id="SEARCH"
    name={translate('SEARCH_DEVICE_BRAND')}
    icon={require('@/assets/images/icon_search.png')}
    onPress={onPress}
  />
)
