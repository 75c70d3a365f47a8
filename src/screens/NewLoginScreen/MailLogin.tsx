import { observer } from 'mobx-react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/FormSubmitButton'
import { useAutoFocus } from '@/components/hooks'
import { KeyboardScrollView } from '@/components/KeyboardScrollView'
import { useTranslate } from '@/components/useTranslate'
import { testID } from '@/config/utils/phone'
import { FontText } from '@/theme/FontText'
import { usePasswordLogin } from '../CustomLoginScreen/usePasswordLogin'
import { EmailInput } from './EmailInput'
import { formSheet } from './formSheet'
import { LegacyPageTitle, UnderlinedPasswordInput, useLegacyAgreementLine } from './legacy'

/** Logs in by an e-mail address and its password. */
export default observer(function MailLogin() {
  const translate = useTranslate()
  const styles = formSheet.useDynamicStyle()
  const login = usePasswordLogin()
  const { codeInput: passwordInput, next } = useAutoFocus()
  const { CheckLicense, afterCheck, link } = useLegacyAgreementLine()
  return (
    <KeyboardScrollView style={styles.page} contentContainerStyle={styles.content}>
      <LegacyPageTitle text="EMAIL_LOGIN" />
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginHorizontal: 30 }}>
        <FontText style={styles.grey}>{`${translate('NOT_ACCOUNT')}？`}</FontText>
        <FontText
          accessibilityRole="link"
          {...testID('REGISTER_IMMEDIATELY')}
          style={styles.link}
          onPress={link('Register')}
        >{`${translate('REGISTER_IMMEDIATELY')}>`}</FontText>
      </View>
      <EmailInput value={login.account} onChangeText={login.setAccount} onNext={next} />
      <UnderlinedPasswordInput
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
      <FormSubmitButton
        testId="START"
        title={translate('START')}
        disabled={!login.ready}
        isLoading={login.isLoading}
        onPress={afterCheck(login.logIn)}
        style={[styles.submit, { marginTop: 40, marginBottom: 4 }]}
      />
      <FontText
        accessibilityRole="link"
        {...testID('FORGET_PASSWORD')}
        style={[styles.link, styles.grey, { alignSelf: 'center' }]}
        onPress={link('ForgetPwd')}
      >
        {translate('FORGET_PASSWORD')}
      </FontText>
      <View style={styles.foot}>{CheckLicense}</View>
    </KeyboardScrollView>
  )
})
