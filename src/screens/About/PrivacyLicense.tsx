import { translate } from '@/config/i18n/translate'
import { TermsPage } from './TermsPage'

export default function PrivacyLicense() {
  return <TermsPage type="private" />
}

PrivacyLicense.navigationOptions = () => ({ title: translate('PRIVACY_LICENSE') })
