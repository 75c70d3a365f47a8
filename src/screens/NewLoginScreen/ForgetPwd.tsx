/*
 * Fills the shared password form with the texts for a reset and hands over
 * `loginState.resetPassword` as its submit action. No agreement is passed, so sending the code and
 * submitting don't wait for the terms.
 */
import { observer } from 'mobx-react'
import { translate } from '@/config/i18n/translate'
import { useStore } from '@/stores/context'
import { NewPasswordForm } from './NewPasswordForm'

/** Resets the forgotten password of an account with an e-mail address. */
export default observer(function ForgetPwd() {
  const { loginState } = useStore()
  return (
    <NewPasswordForm
      title={translate('RESET_PASSWORD')}
      passwordPlaceholder={translate('INPUT_NEW_PASSWORD')}
      repeatPlaceholder={translate('CONFIRM_NEW_PASSWORD')}
      submitKey="COMPLETED"
      submit={loginState.resetPassword}
    />
  )
})
