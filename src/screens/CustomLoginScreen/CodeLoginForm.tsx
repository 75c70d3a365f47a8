import { observer } from 'mobx-react'
import { type ReactNode, useEffect, useState } from 'react'
import { Image, useWindowDimensions, View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { useCodeRequest } from '@/components/forms/useCodeRequest'
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { useTask } from '@/components/hooks/useTask'
import { useUpdateEffect } from '@/components/hooks/useUpdateEffect'
import { CaptchaModal } from '@/components/layers/CaptchaModal'
import { translate } from '@/config/i18n/translate'
import { highLevelThanNormalLogin } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { keyValue } from '@/platform/keyValue'
import { valideteInput } from '@/services/account/validators'
import { navigation } from '@/services/navigation'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { CountryPickerField } from './CountryPickerField'
import { LoginTextInput } from './LoginTextInput'
import { ThirdLoginBar } from './ThirdLoginBar'
import { useAgreementCheck } from './useAgreementCheck'
import { VerificationCodeInput } from './VerificationCodeInput'

/** The account that last came in by a code. */
const LAST_ACCOUNT = 'account'

interface Props {
  oneKey?: ReactNode
  /** What makes the form the older one, which takes e-mail addresses as well. */
  older?: { heading: ReactNode; CountryPicker: typeof CountryPickerField }
}

/** Logs in by a phone number and the code sent to it; who is new gets an account with that. */
export const CodeLoginForm = observer(function CodeLoginForm({ oneKey, older }: Props) {
  const CountryPicker = older?.CountryPicker ?? CountryPickerField
  const { language, loginState } = useStores()
  const styles = sheet.useDynamicStyle()
  // Beside an open keyboard the fields and the button need all the room.
  const { height } = useWindowDimensions()
  const roomy = height >= 600
  // On a small phone all ways in are in sight when their distances are smaller.
  const isSmall = height < 700
  const [account, setAccount] = useState('')
  const [code, setCode] = useState('')
  const { codeInput, next } = useAutoFocus()
  const { isAgree, CheckLicense, afterCheck } = useAgreementCheck({ asks: !older })
  const codes = useCodeRequest({ withToken: !older, onSent: next })

  const { phoneAndEmailError, codeError, showAreaCode } = valideteInput(
    account,
    code,
    older ? 'phoneAndEmail' : 'phone',
  )
  const fullAccount = showAreaCode ? language.phoneCode + account : account
  const ready = account !== '' && !codeError

  useEffect(() => {
    const fill = (last: string | null) => last && setAccount((typed) => typed || last)
    keyValue.getItem(LAST_ACCOUNT).then(fill, () => {})
  }, [])

  const [logIn, isEntering] = useTask(async () => {
    const { success } = await loginState.login(fullAccount, code, older ? undefined : language.country)
    if (!success) return
    navigation.reset({ name: 'Main' })
    await keyValue.setItem(LAST_ACCOUNT, account).catch(() => {})
  })

  // The last digit of the code is enough to go in.
  useUpdateEffect(() => {
    if (ready) afterCheck(logIn)()
  }, [code, isAgree])

  return (
    <>
      <KeyboardScrollView contentContainerStyle={[styles.form, isSmall && styles.smallForm]}>
        {older?.heading}
        {!older && roomy && (
          <View style={[styles.head, isSmall && styles.smallHead]}>
            <Image source={require('@/assets/images/login_logo.png')} style={styles.logo} />
            <FontText style={styles.hint}>{translate('未注册的手机号验证后自动创建塔维米账号')}</FontText>
          </View>
        )}
        <CountryPicker testID="COUNTRY_PICKER" showAreaCode={showAreaCode} />
        <LoginTextInput
          underlined={!!older}
          {...testID('ACCOUNT')}
          value={account}
          onChangeText={(text) => setAccount(text.replace(/\s/g, ''))}
          placeholder={translate(older ? 'ENTER_PHONE_AND_EMAIL_TIPS' : 'PHONE_INPUT_PLACEHOLDER')}
          keyboardType={older ? 'email-address' : 'number-pad'}
          autoComplete={older ? 'username' : 'tel'}
          autoCapitalize="none"
          autoFocus={!!older && !highLevelThanNormalLogin()}
          clearButtonMode="while-editing"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={next}
          style={styles.account}
        />
        <VerificationCodeInput
          underlined={!!older}
          value={code}
          onChangeText={setCode}
          countdown={codes.countdown}
          disabled={phoneAndEmailError}
          loading={codes.sending}
          onSendCode={afterCheck(() => codes.send(fullAccount))}
          getInstance={(input) => {
            codeInput.current = input
          }}
        />
        <View style={{ height: isSmall ? 12 : 20 }} />
        {!older && CheckLicense}
        <FormSubmitButton
          testId="START"
          title={translate('START')}
          disabled={!ready}
          isLoading={isEntering}
          onPress={afterCheck(logIn)}
          style={styles.start}
        />
        {oneKey}
        <View style={styles.others}>
          {older && CheckLicense}
          <ThirdLoginBar afterCheck={afterCheck} containerStyle={{ paddingTop: isSmall ? 8 : 20 }} />
        </View>
      </KeyboardScrollView>
      <CaptchaModal {...codes.captcha} />
    </>
  )
})

const sheet = QStyleSheet.create({
  form: { flexGrow: 1, paddingBottom: 24 },
  smallForm: { paddingBottom: 10 },
  head: { alignItems: 'center', paddingHorizontal: 30, marginBottom: 20 },
  smallHead: { marginBottom: 4 },
  logo: { width: 140, height: 140 },
  hint: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  account: { marginTop: 12 },
  start: { marginHorizontal: 30 },
  others: { marginTop: 'auto' },
})
