/*
 * Draws the account field, with the hint, keyboard and autofill that suit the `kind` of account a
 * form takes. The caller holds the value and gets each change without whitespace.
 */
import { translate } from '@/config/i18n/translate'
import { highLevelThanNormalLogin } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { LoginTextInput, type LoginTextInputProps } from './LoginTextInput'

/**
 * The hints are translation keys. `as const` keeps the other values as literals, which the field's
 * props need instead of plain strings.
 */
const KINDS = {
  phone: { hint: 'PHONE_INPUT_PLACEHOLDER', keyboardType: 'number-pad', autoComplete: 'tel-national' },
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
  /**
   * Gets '1380013' when '138 0013' was typed or pasted.
   */
  onChangeText: (account: string) => void
  /**
   * Runs on the keyboard's "next" key. The field keeps its focus then, so the caller has to move
   * it.
   */
  onNext: () => void
}

/** First field of the log-in forms, for a phone number or e-mail address. */
export function AccountInput({ kind, onChangeText, onNext, ...props }: Props) {
  const { hint, ...keyboard } = KINDS[kind]
  return (
    <LoginTextInput
      {...testID('ACCOUNT')}
      {...keyboard}
      {...props}
      placeholder={translate(hint)}
      onChangeText={(text) => onChangeText(text.replace(/\s/g, ''))}
      // Not where the carrier's log-in page opens first: the keyboard would cover it.
      autoFocus={props.underlined && !highLevelThanNormalLogin()}
      clearButtonMode="while-editing"
      returnKeyType="next"
      submitBehavior="submit"
      onSubmitEditing={onNext}
    />
  )
}
