import { translate } from '@/config/i18n/translate'
import { TextPage } from './TextPage'
import { withProfile } from './withProfile'

const ChangeAddress = () => <TextPage field="address" name="ADDRESS" submitText="CHANGE_ADDRESS" />

export default Object.assign(withProfile(ChangeAddress), {
  navigationOptions: () => ({ title: translate('ADDRESS') }),
})
