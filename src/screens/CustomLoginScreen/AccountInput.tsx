import { translate } from '@/config/i18n/translate'
import { highLevelThanNormalLogin } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { LoginTextInput, type LoginTextInputProps } from './LoginTextInput'

const KINDS = {
  phone: { hint: 'PHONE_INPUT_PLACEHOLDER', keyboardType: 'number-pad', autoComplete: 'tel' },
  email: { hint: 'PLEASE_INPUT_EMAIL', keyboardType: 'email-address', autoComplete: 'email' },
  phoneAndEmail: {
    hint: 'ENTER_PHONE_AND_EMAIL_TIPS',
    keyboardType: 'email-address',
    autoComplete: 'username',
  },
} as const

interface Props extends Pick<LoginTextInputProps, 'underlined' | 'style'> {
  kind: keyof typeof KINDS
  value: string
  onChangeText: (account: string) => void
  onNext: () => void
}

/** The number or address that the log-in forms begin with. */
export function AccountInput({ kind, onChangeText, onNext, ...props }: Props) {
  const { hint, ...keyboard } = KINDS[kind]
  return (
    <LoginTextInput
      {...testID('ACCOUNT')}
      {...keyboard}
      {...props}
      placeholder={translate(hint)}
      onChangeText={(text) => onChangeText(text.replace(/\s/g, ''))}
      // Where the carrier's page comes first, the keyboard would only be in its way.
      autoFocus={props.underlined && !highLevelThanNormalLogin()}
      clearButtonMode="while-editing"
      returnKeyType="next"
      submitBehavior="submit"
      onSubmitEditing={onNext}
    />
  )
}
