/*
 * Fills the shared password form for a registration, with the country picker between the title and
 * the fields and `loginState.register` as submit action. Passing the agreement makes the sending
 * of the code and the submit wait for the terms, and `needsAddress` keeps the button off until the
 * address is valid.
 */
import { observer } from 'mobx-react'
import { translate } from '@/config/i18n/translate'
import { getAppName } from '@/config/templateAccess'
import { useStore } from '@/stores/context'
import { CountryPickerField } from '../CustomLoginScreen/CountryPickerField'
import { useLegacyAgreementLine } from './legacy'
import { NewPasswordForm } from './NewPasswordForm'

/** Creates an account with an e-mail address. */
export default observer(function Register() {
  const { language, loginState } = useStore()
  return (
    <NewPasswordForm
      title={translate('REGISTER_TITLE', { appName: getAppName(language.key) })}
      passwordPlaceholder={translate('PLEASE_INPUT_PASSWORD')}
      repeatPlaceholder={translate('AGAIN_INPUT_PASSWORD')}
      agreement={useLegacyAgreementLine()}
      needsAddress
      submitKey="REGISTER_IMMEDIATELY"
      submit={loginState.register}
    >
      <CountryPickerField testID="COUNTRY_PICKER" showAreaCode={false} />
    </NewPasswordForm>
  )
})
