/*
 * Builds a log-in page from a form for an account with a code and a row of other ways to log in.
 * `useCodeLogin` holds the state of the form and hands out ready props for the account field, the
 * code field, the button and the captcha, so the components here only place them. One agreement
 * line serves the whole page: the code log-in and the bar with other services both depend on its
 * tick.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { type ReactNode, useCallback } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { CaptchaModal } from '@/components/layers/CaptchaModal'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { askConsentAgain } from '@/services/account/consent'
import { navigation } from '@/services/navigation'
import { FontText } from '@/theme/FontText'
import { AccountInput } from '../CustomLoginScreen/AccountInput'
import { ThirdLoginBar } from '../CustomLoginScreen/ThirdLoginBar'
import { useCodeLogin } from '../CustomLoginScreen/useCodeLogin'
import { formSheet } from './formSheet'
import {
  LegacyCodeInput,
  LegacyCountryPicker,
  LegacyOneKeyBlock,
  LegacyPageTitle,
  useLegacyAgreementLine,
} from './legacy'

/** The older log-in page, with a link to the log-in by password. No route shows it at present. */
export default function LegacyLoginScreen() {
  const styles = formSheet.useDynamicStyle()
  const { top, bottom } = useSafeAreaInsets()
  // Runs whenever the page gains focus, so also on the way back from a page opened here. The empty
  // dependency list keeps the callback the same; a new function on each render would run the
  // effect again after each render.
  useFocusEffect(useCallback(() => askConsentAgain(), []))
  return (
    <View style={[styles.page, { flex: 1, paddingTop: top, paddingBottom: bottom }]}>
      <LegacyCodeLoginForm>
        <View style={styles.ways}>
          <FontText
            accessibilityRole="link"
            {...testID('PASSWORD_LOGIN')}
            style={[styles.link, styles.grey]}
            onPress={() => navigation.navigate('MailLogin')}
          >
            {translate('PASSWORD_LOGIN')}
          </FontText>
          <LegacyOneKeyBlock />
        </View>
      </LegacyCodeLoginForm>
    </View>
  )
}

/** Log-in by code, also for e-mail addresses. `children` stand below the button: other ways to log in. */
const LegacyCodeLoginForm = observer(function LegacyCodeLoginForm({ children }: { children: ReactNode }) {
  const styles = formSheet.useDynamicStyle()
  // Created before `useCodeLogin`, which takes it as an argument, and shared with `ThirdLoginBar`,
  // so that one tick counts for both.
  const agreement = useLegacyAgreementLine()
  // The hook needs the agreement because a complete code starts the log-in without a press on the
  // button. If the terms aren't ticked at that moment, ticking them afterwards carries the log-in
  // on.
  const login = useCodeLogin('phoneAndEmail', agreement)
  return (
    <>
      <KeyboardScrollView contentContainerStyle={styles.content}>
        <LegacyPageTitle text="LOGIN" />
        <LegacyCountryPicker testID="COUNTRY_PICKER" showAreaCode={login.showAreaCode} />
        <AccountInput underlined {...login.accountField} />
        <LegacyCodeInput {...login.codeField} />
        <FormSubmitButton
          {...login.startButton}
          testId="START"
          title={translate('START')}
          style={[styles.submit, { marginTop: 40 }]}
        />
        {children}
        <View style={styles.foot}>
          {agreement.CheckLicense}
          <ThirdLoginBar afterCheck={agreement.afterCheck} containerStyle={{ paddingTop: 20 }} />
        </View>
      </KeyboardScrollView>
      <CaptchaModal {...login.captcha} />
    </>
  )
})
