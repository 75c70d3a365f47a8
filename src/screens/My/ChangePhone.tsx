/*
 * Lets a logged-in user replace the phone number or the e-mail address of the account, one form
 * serving both. The route's type picks an entry of KINDS, which supplies the texts, and decides
 * how the typed text becomes the account that codes are requested for. A code has to be requested
 * and typed before the form can be confirmed; saving then goes to updateUserInfo or updateEmail,
 * which report back through callbacks. The export is wrapped in withProfile, so the stored mobile
 * number is loaded before the form compares against it.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { View } from 'react-native'
import { FormPage } from '@/components/forms/FormPage'
import { useCodeRequest } from '@/components/forms/useCodeRequest'
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { CaptchaModal } from '@/components/layers/CaptchaModal'
import { CountryPickerModal } from '@/components/layers/CountryPickerModal'
import { Card, Field } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { keyValue } from '@/platform/keyValue'
import type { ScreenProps } from '@/screens/screenProps'
import { LAST_ACCOUNT } from '@/services/account/accountData'
import { AccountPatterns } from '@/services/account/patterns'
import { valideteInput } from '@/services/account/validators'
import type { RequestResult } from '@/services/request/types'
import { type Refusals, showRefusal, Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { CodeField } from './CodeField'
import { withProfile } from './withProfile'

/** Type of the verification codes for a new phone number or e-mail address. */
const NEW_ACCOUNT = 2

/**
 * Refusals common to both kinds. Code 9018 is left out because its text differs between a phone
 * number and an e-mail address, so each entry of KINDS adds its own.
 */
const REFUSED: Refusals = {
  9010: 'AUTH_CODE_ERROR',
  1000024: 'AUTH_CODE_ERROR',
  1000019: 'PHONE_ALREADY_TIED',
  1000030: 'MAILBOX_ALREADY_TIED',
}

interface Kind extends Record<'title' | 'name' | 'wrong' | 'done' | 'failed', TextKey> {
  refused: Refusals
}

/**
 * The keys are also used to index AccountPatterns and LAST_ACCOUNT, so a new kind needs an entry
 * there as well as here.
 */
const KINDS: Record<'phone' | 'email', Kind> = {
  phone: {
    title: 'CHANGE_PHONE_NUMBER',
    name: 'PHONE_NUMBER',
    wrong: 'INPUT_CORRECT_PHONE',
    done: 'REPLACE_THE_PHONE_NUMBER_SUCCESSFULLY',
    failed: 'REPLACE_THE_PHONE_NUMBER_FAILURE',
    refused: { ...REFUSED, 9018: 'THE_PHONE_NUMBER_HAS_BEEN_REGISTERED' },
  },
  email: {
    title: 'CHANGE_EMAIL',
    name: 'EMAIL',
    wrong: 'INPUT_CORRECT_EMAIL',
    done: 'REPLACE_THE_EMAIL_SUCCESSFULLY',
    failed: 'REPLACE_THE_EMAIL_FAILURE',
    refused: { ...REFUSED, 9018: 'THE_EMAIL_HAS_BEEN_REGISTERED' },
  },
}

type Props = ScreenProps<{ type: keyof typeof KINDS }>

/**
 * Whatever isn't 'email', missing params included, counts as a phone number. The page and its
 * title both use this function, so they can't disagree about the kind.
 */
const kindOf = ({ route }: Pick<Props, 'route'>) => (route.params?.type === 'email' ? 'email' : 'phone')

/** Moves the account to a new phone number of the same country, or to a new e-mail address. */
const ChangePhone = observer(function ChangePhone({ route }: Props) {
  // The typed text is validated without the country code, but codes are requested for the full
  // account: with a phoneCode of '+86', typing 13800000001 gives +8613800000001. An e-mail address
  // is used as typed.
  const kind = kindOf({ route })
  const { name, wrong, done, failed, refused } = KINDS[kind]
  const { language, userState } = useStore()
  const leave = useLeave()
  const [typed, setTyped] = useState('')
  const [code, setCode] = useState('')
  const { codeInput, next } = useAutoFocus()
  const account = kind === 'phone' ? language.phoneCode + typed : typed
  const { phoneAndEmailError, codeError } = valideteInput(typed, code)
  const codes = useCodeRequest(account, { type: NEW_ACCOUNT, onSent: next })

  // The first check that fails shows its message and ends the attempt, so a code is requested only
  // for an account that fits the pattern.
  const send = () => {
    if (!AccountPatterns[kind].test(typed)) Toast.error(translate(wrong))
    else if (account === userState.userInfo.mobile) Toast.error(translate('PHONE_NUMBER_HAS_NOT_CHANGED'))
    else void codes.send()
  }
  const [save, isSaving] = useTask(async () => {
    let isDone = false
    // Storing the account for the log-in form isn't awaited, and a failure there only logs a
    // warning: the change itself has already succeeded.
    const onDone = () => {
      // The log-in form is filled with it: a code sent to the old number would open a new account.
      keyValue.setItem(LAST_ACCOUNT[kind], typed).catch(console.warn)
      Toast.success(translate(done))
      leave()
      isDone = true
    }
    const onRefused = (answer: RequestResult) => showRefusal(answer, failed, refused)
    if (kind === 'phone') await userState.updateUserInfo({ mobile: account, code }, onDone, onRefused)
    else await userState.updateEmail({ mail: account, code }, onDone, onRefused)
    // The update methods answer through callbacks, so isDone carries the outcome out of them. It
    // is still false after a refusal, which also leaves the page open with the typed text.
    return isDone
  })

  // Whitespace is removed while typing, so a pasted "138 0000 0001" becomes 13800000001 before it
  // is validated. The submit behaviour keeps the keyboard up while the focus moves on to the code.
  return (
    <>
      <FormPage
        submitText="CONFIRM"
        disabled={phoneAndEmailError || codeError}
        isSaving={isSaving}
        onSave={save}
      >
        <Card>
          <View style={{ paddingHorizontal: 18, paddingVertical: 8 }}>
            <CountryPickerModal
              disabled
              language={language.key}
              valueCountry={language.country}
              selBtnStyle={{ marginLeft: 0 }}
            />
          </View>
          <Field
            {...testID('NEW_ACCOUNT')}
            label={kind === 'phone' ? language.phoneCode : translate(name)}
            accessibilityLabel={translate(name)}
            placeholder={translate(name)}
            keyboardType={kind === 'phone' ? 'number-pad' : 'email-address'}
            autoComplete={kind === 'phone' ? 'tel-national' : 'email'}
            autoCapitalize="none"
            autoCorrect={false}
            clearButtonMode="while-editing"
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={next}
            value={typed}
            onChangeText={(text) => setTyped(text.replace(/\s/g, ''))}
          />
          <CodeField
            codes={codes}
            disabled={phoneAndEmailError}
            onSendCode={send}
            inputRef={codeInput}
            value={code}
            onChangeText={setCode}
          />
        </Card>
      </FormPage>
      <CaptchaModal {...codes.captcha} />
    </>
  )
})

/**
 * The title is attached to the wrapped component, since withProfile returns a new component that
 * doesn't take over properties of the inner one.
 */
export default Object.assign(withProfile(ChangePhone), {
  navigationOptions: (page: Pick<Props, 'route'>) => ({ title: translate(KINDS[kindOf(page)].title) }),
})
