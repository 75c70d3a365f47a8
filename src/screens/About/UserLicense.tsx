import { translate } from '@/config/i18n/translate'
import { TermsPage } from './TermsPage'

export default function UserLicense() {
  return <TermsPage type="agreement" />
}

UserLicense.navigationOptions = () => ({ title: translate('USER_LICENSE') })
