import { translate } from '@/config/i18n/translate'
import { HeaderIcon } from './HeaderIcon'

/** For a header: what else there is to do or to know. */
export const MoreButton = ({ onPress }: { onPress: () => void }) => (
  <HeaderIcon
    id="MORE"
    name={translate('MORE')}
    icon={require('@/assets/images/icon_more.png')}
    onPress={onPress}
  />
)
