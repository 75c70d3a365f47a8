/*
 * Takes a phone number and its code and sends them together with the tokens that the external
 * log-in left in loginState.thirdLoginParams. The number is checked before a code is requested,
 * and the agreement check stands in front of the final request. On success the held parameters are
 * cleared and the returned data is used to enter the app; on a refusal they remain, so the user
 * can correct the input and try again.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { useCodeRequest } from '@/components/forms/useCodeRequest'
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { useTask } from '@/components/hooks/useTask'
import { CaptchaModal } from '@/components/layers/CaptchaModal'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaDefaultName } from '@/config/templateAccess'
import type { ScreenProps } from '@/screens/screenProps'
import { AccountPatterns } from '@/services/account/patterns'
import type { LoginResult } from '@/services/account/types'
import { valideteInput } from '@/services/account/validators'
import type { RequestResult } from '@/services/request/types'
import { type Refusals, showRefusal, Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { AccountInput } from '../CustomLoginScreen/AccountInput'
import { CountryPickerField } from '../CustomLoginScreen/CountryPickerField'
import { useAgreementCheck } from '../CustomLoginScreen/useAgreementCheck'
import { VerificationCodeInput } from '../CustomLoginScreen/VerificationCodeInput'
import { formSheet } from './formSheet'

/** Type of the verification codes for a new phone number. */
const NEW_NUMBER = 2

/**
 * Two codes share the text for a wrong verification code. Any text added here must be a key known
 * to translate.
 */
const REFUSED: Refusals = {
  9018: 'THE_PHONE_NUMBER_HAS_BEEN_REGISTERED',
  9010: 'AUTH_CODE_ERROR',
  1000024: 'AUTH_CODE_ERROR',
  1000019: 'PHONE_ALREADY_TIED',
  1000030: 'MAILBOX_ALREADY_TIED',
}

/** After a log-in with another service's account: asks for a phone number and completes the log-in. */
export default observer(function BindPhone({ route }: ScreenProps<{ loginInfo: LoginResult }>) {
  const { language, loginState, userState } = useStore()
  const styles = formSheet.useDynamicStyle()
  const [phone, setPhone] = useState('')
  const [code, setCode] = useState('')
  const { codeInput, next } = useAutoFocus()
  const { CheckLicense, afterCheck } = useAgreementCheck()

  // Validation sees the number as typed, while codes and the final request use it with the country
  // code in front. Both must use the same mobile, or the code would belong to another number. It
  // is worked out at each render, so it follows a change of country.
  const { phoneAndEmailError, codeError, showAreaCode } = valideteInput(phone, code)
  const mobile = language.phoneCode + phone
  const codes = useCodeRequest(mobile, { type: NEW_NUMBER, onSent: next })

  // A number that doesn't fit the pattern only brings up a message; no code is requested for it.
  const sendCode = () => {
    if (!AccountPatterns.phone.test(phone)) Toast.error(translate('INPUT_CORRECT_PHONE'))
    else void codes.send()
  }

  const explain = (answer: RequestResult) => showRefusal(answer, 'REPLACE_THE_PHONE_NUMBER_FAILURE', REFUSED)

  const [bind, isBinding] = useTask(async () => {
    // Without parameters from an external log-in there is nothing to bind, so no request is made.
    // This also holds for a repeated press after a success has cleared them.
    const account = loginState.thirdLoginParams
    if (!account) return
    // The fallbacks replace empty strings as well as missing values: an empty lang becomes 'zh'.
    // The body is filled before the request, so clearing the parameters later doesn't affect it.
    const body = {
      mobile,
      code,
      lang: account.lang || 'zh',
      homeName: account.homeName || getFirstAreaDefaultName(),
      unionId: account.unionId || '',
      mobileCountryCode: language.country,
      thirdPartyUserToken: account.thirdPartyUserToken,
      thirdPartyUserRefreshToken: account.thirdPartyUserRefreshToken,
      thirdPartyType: account.thirdType,
    }
    // Entering the app starts inside a callback whose promise would otherwise be lost. Keeping it
    // here lets the task wait for it below, so the button shows progress until the entry has
    // finished. After a refusal it is still undefined, and the wait ends at once.
    let entering: Promise<void> | undefined
    const enter = ({ data }: RequestResult<LoginResult>) => {
      loginState.clearThirdLoginParams()
      entering = loginState.loginSuccessAndGoToMain(data)
    }
    // The user token comes from the route, not from the stored parameters, and is undefined if the
    // page was opened without loginInfo.
    await userState.wxBindUserMobile(body, enter, explain, route.params?.loginInfo?.userToken)
    await entering
  })

  // The button gets the wrapped handler from afterCheck instead of bind itself, so that the
  // agreement is dealt with first. CheckLicense comes from the same hook and has to be on the page
  // with it.
  return (
    <>
      <KeyboardScrollView style={styles.page} contentContainerStyle={styles.content}>
        <FontText style={[styles.title, { marginBottom: 50 }]}>{translate('BIND_PHONE_TITLE')}</FontText>
        <CountryPickerField testID="COUNTRY_PICKER" isFilterByCode showAreaCode={showAreaCode} />
        <AccountInput
          kind="phone"
          value={phone}
          onChangeText={setPhone}
          onNext={next}
          style={{ marginTop: 12 }}
        />
        <VerificationCodeInput
          value={code}
          onChangeText={setCode}
          codes={codes}
          disabled={phoneAndEmailError}
          onSendCode={sendCode}
          inputRef={codeInput}
        />
        <View style={styles.foot}>
          {CheckLicense}
          <FormSubmitButton
            testId="START"
            title={translate('START')}
            disabled={phoneAndEmailError || codeError}
            isLoading={isBinding}
            onPress={afterCheck(bind)}
            style={styles.submit}
          />
        </View>
      </KeyboardScrollView>
      <CaptchaModal {...codes.captcha} />
    </>
  )
})
