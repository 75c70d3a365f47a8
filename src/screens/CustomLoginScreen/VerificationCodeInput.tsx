import { CodeButton } from '@/components/forms/CodeButton'
import type { useCodeRequest } from '@/components/forms/useCodeRequest'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { LoginTextInput, type LoginTextInputProps } from './LoginTextInput'

interface Props extends LoginTextInputProps {
  codes: ReturnType<typeof useCodeRequest>
  /** No account has been typed yet to which a code could be sent. */
  disabled?: boolean
  onSendCode: () => void
}

/** The field for a verification code, and the button that sends one. */
export const VerificationCodeInput = ({ codes, disabled, onSendCode, ...props }: Props) => (
  <LoginTextInput
    {...testID('CODE')}
    {...props}
    maxLength={4}
    keyboardType="number-pad"
    // Lets the phone offer the code from the text message that has just come.
    textContentType="oneTimeCode"
    autoComplete="one-time-code"
    placeholder={translate('VERIFICATION_CODE')}
    after={
      <CodeButton
        countdown={codes.countdown}
        disabled={disabled}
        loading={codes.sending}
        isQuiet={props.underlined}
        onPress={onSendCode}
        style={!props.underlined && { marginHorizontal: 7 }}
      />
    }
  />
)
