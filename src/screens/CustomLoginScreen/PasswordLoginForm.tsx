import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/FormSubmitButton'
import { useAutoFocus } from '@/components/hooks'
import { KeyboardScrollView } from '@/components/KeyboardScrollView'
import { useTranslate } from '@/components/useTranslate'
import { testID } from '@/config/utils/phone'
import { keyValue } from '@/platform/keyValue'
import { isEmail } from '@/services/account/validators'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { CountryPickerField } from './CountryPickerField'
import { LoginTextInput } from './LoginTextInput'
import { PasswordInput } from './PasswordInput'
import { useAgreementCheck } from './useAgreementCheck'

/** The address that last came in by its password. */
const LAST_EMAIL = 'email'

/** Logs in by an e-mail address and its password. */
export const PasswordLoginForm = observer(function PasswordLoginForm() {
  const { language, loginState } = useStores()
  const translate = useTranslate()
  const styles = sheet.useDynamicStyle()
  const [account, setAccount] = useState('')
  const [password, setPassword] = useState('')
  const [isLoading, setIsLoading] = useState(false)
  const busy = useRef(false)
  const { codeInput: passwordInput, next } = useAutoFocus()
  const { CheckLicense, afterCheck, link } = useAgreementCheck()

  useEffect(() => {
    const fill = (last: string | null) => last && setAccount((typed) => typed || last)
    keyValue.getItem(LAST_EMAIL).then(fill, () => {})
  }, [])

  async function logIn() {
    if (busy.current) return
    busy.current = true
    setIsLoading(true)
    try {
      // The store goes on to the first page by itself.
      const { success } = await loginState.loginByPassword(account, password, language.country)
      if (success) await keyValue.setItem(LAST_EMAIL, account).catch(() => {})
    } finally {
      busy.current = false
      setIsLoading(false)
    }
  }

  return (
    <KeyboardScrollView contentContainerStyle={{ paddingVertical: 24 }}>
      <CountryPickerField testID="COUNTRY_PICKER" showAreaCode={false} />
      <LoginTextInput
        {...testID('ACCOUNT')}
        value={account}
        onChangeText={(text) => setAccount(text.replace(/\s/g, ''))}
        placeholder={translate('PLEASE_INPUT_EMAIL')}
        keyboardType="email-address"
        autoComplete="email"
        autoCapitalize="none"
        autoCorrect={false}
        clearButtonMode="while-editing"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={next}
      />
      <PasswordInput
        {...testID('PASSWORD')}
        value={password}
        onChangeText={setPassword}
        placeholder={translate('PLEASE_INPUT_PASSWORD')}
        autoComplete="current-password"
        secureTextEntry
        getInstance={(input) => {
          passwordInput.current = input
        }}
      />
      <FontText
        accessibilityRole="link"
        {...testID('FORGET_PASSWORD')}
        style={styles.forgotten}
        onPress={link('ForgetPwd')}
      >
        {translate('FORGET_PASSWORD')}
      </FontText>
      <FormSubmitButton
        testId="START"
        title={translate('START')}
        disabled={!isEmail(account) || !password}
        isLoading={isLoading}
        onPress={afterCheck(logIn)}
        style={styles.start}
      />
      {CheckLicense}
      <View style={styles.newHere}>
        <FontText style={styles.text}>{`${translate('NOT_ACCOUNT')}？`}</FontText>
        <FontText
          accessibilityRole="link"
          {...testID('REGISTER_IMMEDIATELY')}
          style={styles.register}
          onPress={link('Register')}
        >{`${translate('REGISTER_IMMEDIATELY')}>`}</FontText>
      </View>
    </KeyboardScrollView>
  )
})

const sheet = QStyleSheet.create({
  forgotten: {
    alignSelf: 'flex-end',
    marginRight: 18,
    padding: 12,
    fontSize: 14,
    lineHeight: 20,
    color: DynamicColors.normalTextGaryColor,
  },
  start: { marginHorizontal: 30, marginTop: 4 },
  newHere: { marginTop: 12, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  text: { paddingVertical: 12, fontSize: 14, lineHeight: 20, color: DynamicColors.normalTextGaryColor },
  register: { padding: 12, fontSize: 14, lineHeight: 20, color: DynamicColors.tintColor },
})
