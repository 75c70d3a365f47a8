/*
 * Lays out the log-in by phone number and code: country, number, code field, agreement and start
 * button, followed by the other ways to log in. The state lives in hooks: `useAgreementCheck`
 * holds the consent, and `useCodeLogin` takes that and returns ready-made props for the fields,
 * the button and the captcha. The form itself only decides what fits on the screen and covers the
 * opening of the carrier's page.
 */
import { observer } from 'mobx-react'
import { Image, useWindowDimensions, View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { CaptchaModal } from '@/components/layers/CaptchaModal'
import { translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import { whileLoading } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { AccountInput } from './AccountInput'
import { CountryPickerField } from './CountryPickerField'
import { OneKeyLink } from './oneKeyLogin'
import { ThirdLoginBar } from './ThirdLoginBar'
import { useAgreementCheck } from './useAgreementCheck'
import { useCodeLogin } from './useCodeLogin'
import { VerificationCodeInput } from './VerificationCodeInput'

/**
 * How long loading is shown after a tap on the carrier link. It is a fixed time and doesn't depend
 * on when the page really appears.
 */
const OPENING_TIME = 1000

interface Props {
  /** Opens the carrier's log-in page; undefined where that can't work. */
  onOneKeyLogin?: () => void
}

/** Logs in by a phone number and the code sent to it. */
export const CodeLoginForm = observer(function CodeLoginForm({ onOneKeyLogin }: Props) {
  const styles = sheet.useDynamicStyle()
  // Follows the window, so the layout is chosen anew when its size changes. At a height of 650 the
  // logo shows with small distances; at 580 it is left out; from 700 on everything has its full
  // size.
  const { height } = useWindowDimensions()
  // On smaller phones, an open keyboard leaves room for the fields and the button only.
  const hasLogo = height >= 600
  // Smaller distances, so that a small phone shows all ways to log in.
  const isSmall = height < 700
  // Has to come before `useCodeLogin`, which needs it. The same object serves the start button and
  // the third-party log-ins, so one consent counts for both.
  const agreement = useAgreementCheck()
  const login = useCodeLogin('phone', agreement)
  // Handed to the link only if `onOneKeyLogin` exists; otherwise the link gets `undefined` as well
  // and can tell that this way is closed.
  const openCarrierPage = () => {
    // The page takes a moment to open.
    void whileLoading(wait(OPENING_TIME))
    // Called without waiting for the loading to end, so that the page opens behind it.
    onOneKeyLogin?.()
  }
  return (
    <>
      <KeyboardScrollView contentContainerStyle={[styles.form, isSmall && styles.smallForm]}>
        {hasLogo && (
          <View style={[styles.head, isSmall && styles.smallHead]}>
            <Image source={require('@/assets/images/login_logo.png')} style={styles.logo} />
            <FontText style={styles.hint}>{translate('未注册的手机号验证后自动创建塔维米账号')}</FontText>
          </View>
        )}
        <CountryPickerField testID="COUNTRY_PICKER" showAreaCode={login.showAreaCode} />
        <AccountInput {...login.accountField} style={styles.account} />
        <VerificationCodeInput {...login.codeField} />
        <View style={{ height: isSmall ? 12 : 20 }} />
        {agreement.CheckLicense}
        <FormSubmitButton
          {...login.startButton}
          testId="START"
          title={translate('START')}
          style={styles.start}
        />
        <OneKeyLink
          testId="MOBILE_NUMBER_QUICK_LOGIN"
          onPress={onOneKeyLogin && openCarrierPage}
          style={{ alignSelf: 'center' }}
        />
        <ThirdLoginBar
          afterCheck={agreement.afterCheck}
          containerStyle={{ marginTop: 'auto', paddingTop: isSmall ? 8 : 20 }}
        />
      </KeyboardScrollView>
      <CaptchaModal {...login.captcha} />
    </>
  )
})

/**
 * The small variants are applied after the normal ones and replace only what they name. `flexGrow`
 * lets the form fill the screen, so that the automatic top margin of the third-party bar can push
 * it to the bottom; a longer form simply scrolls.
 */
const sheet = QStyleSheet.create({
  form: { flexGrow: 1, paddingBottom: 24 },
  smallForm: { paddingBottom: 10 },
  head: { alignItems: 'center', paddingHorizontal: 30, marginBottom: 20 },
  smallHead: { marginBottom: 4 },
  logo: { width: 140, height: 140 },
  hint: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  account: { marginTop: 12 },
  start: { marginHorizontal: 30 },
})
