import { translate } from '@/config/i18n/translate'
import { highLevelThanNormalLogin } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { LoginTextInput } from './LoginTextInput'

interface Props {
  underlined?: boolean
  value: string
  onChangeText: (email: string) => void
  onNext: () => void
}

/** The address that the e-mail forms begin with. */
export const EmailInput = ({ underlined, value, onChangeText, onNext }: Props) => (
  <LoginTextInput
    underlined={underlined}
    {...testID('ACCOUNT')}
    value={value}
    onChangeText={(text) => onChangeText(text.replace(/\s/g, ''))}
    placeholder={translate('PLEASE_INPUT_EMAIL')}
    // Where the carrier's page comes first, the keyboard would only be in its way.
    autoFocus={underlined && !highLevelThanNormalLogin()}
    keyboardType="email-address"
    autoComplete="email"
    autoCapitalize="none"
    autoCorrect={false}
    clearButtonMode="while-editing"
    returnKeyType="next"
    submitBehavior="submit"
    onSubmitEditing={onNext}
  />
)
