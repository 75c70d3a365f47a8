import { translate } from '@/config/i18n/translate'
import { HeaderIcon } from './HeaderIcon'

/** A header button for further actions or information. */
export const MoreButton = ({ onPress }: { onPress: () => void }) => (
  <HeaderIcon
    id="MORE"
    name={translate('MORE')}
    icon={require('@/assets/images/icon_more.png')}
    onPress={onPress}
  />
)
