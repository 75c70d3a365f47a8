import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { EmailInput } from './EmailInput'
import { PasswordInput } from './PasswordInput'
import type { PasswordLogin } from './usePasswordLogin'

/** The address and its password. */
export function PasswordLoginFields({ login, underlined }: { login: PasswordLogin; underlined?: boolean }) {
  const { codeInput: passwordInput, next } = useAutoFocus()
  return (
    <>
      <EmailInput
        underlined={underlined}
        value={login.account}
        onChangeText={login.setAccount}
        onNext={next}
      />
      <PasswordInput
        underlined={underlined}
        {...testID('PASSWORD')}
        value={login.password}
        onChangeText={login.setPassword}
        placeholder={translate('PLEASE_INPUT_PASSWORD')}
        autoComplete="current-password"
        secureTextEntry
        getInstance={(input) => {
          passwordInput.current = input
        }}
      />
    </>
  )
}
