/*
 * Places an account field above a password field; both texts and their setters live in the `login`
 * object of the caller, so nothing typed is kept here.
 */
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { AccountInput } from './AccountInput'
import { LoginPasswordInput } from './LoginPasswordInput'
import type { PasswordLogin } from './usePasswordLogin'

/** Fields for an e-mail address and its password. */
export function PasswordLoginFields({ login, underlined }: { login: PasswordLogin; underlined?: boolean }) {
  // The ref is named after a code field but goes to the password input here, and `next` is handed
  // to the account field as its `onNext`.
  const { codeInput: passwordInput, next } = useAutoFocus()
  return (
    <>
      <AccountInput
        kind="email"
        underlined={underlined}
        value={login.account}
        onChangeText={login.setAccount}
        onNext={next}
      />
      <LoginPasswordInput
        underlined={underlined}
        {...testID('PASSWORD')}
        value={login.password}
        onChangeText={login.setPassword}
        placeholder={translate('PLEASE_INPUT_PASSWORD')}
        autoComplete="current-password"
        inputRef={passwordInput}
      />
    </>
  )
}
