/*
 * Lays out the log-in by password together with links to registration and password reset.
 * `usePasswordLogin` holds what is typed and says through `ready` when the button may work. A
 * press passes through `afterCheck` first, so `login.logIn` runs only with the terms agreed to.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { PasswordLoginFields } from '../CustomLoginScreen/PasswordLoginFields'
import { usePasswordLogin } from '../CustomLoginScreen/usePasswordLogin'
import { formSheet } from './formSheet'
import { LegacyPageTitle, useLegacyAgreementLine } from './legacy'

/** Log-in with an e-mail address and a password. */
export default observer(function MailLogin() {
  const styles = formSheet.useDynamicStyle()
  // Called here and handed to `PasswordLoginFields`, because the button needs the same state as
  // the fields.
  const login = usePasswordLogin()
  // `afterCheck` and `link` are called while rendering: they don't act themselves but return the
  // handler that the press runs later.
  const { CheckLicense, afterCheck, link } = useLegacyAgreementLine()
  // The content is at least as high as the page and `foot` has an automatic top margin, so the
  // terms stand at the bottom of a high page and scroll along on a low one.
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
      <PasswordLoginFields login={login} underlined />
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
