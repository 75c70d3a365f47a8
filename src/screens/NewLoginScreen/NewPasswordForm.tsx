/*
 * Collects an e-mail address, a password typed twice and a code of four characters, and passes
 * them to the caller's `submit`. Registration and password reset share it and set their
 * differences through props. The return key moves the focus from the address to the password, on
 * to its repetition and then to the code. After a successful submit the page goes back by itself.
 */
import { useNavigation } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { type ReactNode, useState } from 'react'
import { useWindowDimensions, View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { useCodeRequest } from '@/components/forms/useCodeRequest'
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { CaptchaModal } from '@/components/layers/CaptchaModal'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { checkPassword, isEmail } from '@/services/account/validators'
import type { RequestResult } from '@/services/request/types'
import { FontText } from '@/theme/FontText'
import { AccountInput } from '../CustomLoginScreen/AccountInput'
import { formSheet } from './formSheet'
import { LegacyCodeInput, UnderlinedPasswordInput } from './legacy'

interface Props {
  title: string
  /** Shown between the title and the fields. */
  children?: ReactNode
  passwordPlaceholder: string
  repeatPlaceholder: string
  /** The line with the terms, and the function that lets an action run only once they are agreed to. */
  agreement?: { CheckLicense: ReactNode; afterCheck: (action: () => void) => () => void }
  /** The button works only with a valid e-mail address. */
  needsAddress?: boolean
  /**
   * Text key of the button's title, used as its test ID too.
   */
  submitKey: TextKey
  /**
   * Called as `props.submit(...)`, so a store method passed in can't count on `this` being its
   * store unless it is bound. It doesn't get the repeated password, which is compared beforehand.
   */
  submit: (email: string, password: string, code: string) => Promise<RequestResult>
}

/** Form for an e-mail address, a new password and the code that was mailed. */
export const NewPasswordForm = observer(function NewPasswordForm(props: Props) {
  const { agreement, submitKey } = props
  const styles = formSheet.useDynamicStyle()
  // In a window lower than 700 the title's margins shrink from 30 and 24 to 0 and 4, which leaves
  // 50 more for the fields.
  const isSmall = useWindowDimensions().height < 700
  const navigation = useNavigation()
  const [email, setEmail] = useState('')
  const [password, setPassword] = useState('')
  const [repeat, setRepeat] = useState('')
  const [code, setCode] = useState('')
  const [sending, setSending] = useState(false)
  // Each of the three belongs to one field, in the order password, repetition, code: `codeInput`
  // is that field's ref, whatever its name says, and `next` moves the focus there.
  const first = useAutoFocus()
  const second = useAutoFocus()
  const last = useAutoFocus()
  // Once a code is sent the focus goes to the password, from where the return key leads on to the
  // code.
  const codes = useCodeRequest(email, { onSent: first.next })
  // Without an agreement the action is returned unchanged, so the code request and the button
  // below need no case of their own.
  const afterCheck = agreement?.afterCheck ?? ((action) => action)

  async function submit() {
    // A second press during a request is dropped, and passwords that fail the check don't cause a
    // request.
    if (sending || !checkPassword(password, repeat)) return
    setSending(true)
    const { success } = await props.submit(email, password, code)
    setSending(false)
    // The user may have left during the request; going back then would close a page other than
    // this one.
    if (success && navigation.isFocused()) navigation.goBack()
  }

  // A function that returns an element, not a component: a component declared in here would be a
  // new type on each render, and its input would be mounted anew and lose the focus while typing.
  const passwordField = (
    label: string,
    placeholder: string,
    [value, onChangeText]: [string, (text: string) => void],
    own: typeof first,
    next: () => void,
  ) => (
    <UnderlinedPasswordInput
      {...testID(label)}
      value={value}
      onChangeText={onChangeText}
      placeholder={placeholder}
      autoComplete="new-password"
      returnKeyType="next"
      submitBehavior="submit"
      onSubmitEditing={next}
      inputRef={own.codeInput}
    />
  )
  // The button needs a password, exactly four characters of code and an address. Without
  // `needsAddress` any text counts as one: "abc" with "1234" is enough for a reset but not for a
  // registration.
  return (
    <>
      <KeyboardScrollView style={styles.page} contentContainerStyle={styles.content}>
        <FontText style={[styles.title, isSmall && styles.smallTitle]}>{props.title}</FontText>
        {props.children}
        <AccountInput kind="email" underlined value={email} onChangeText={setEmail} onNext={first.next} />
        {passwordField('PASSWORD', props.passwordPlaceholder, [password, setPassword], first, second.next)}
        <FontText style={styles.tips}>{`*${translate('PASSWORD_TIPS')}`}</FontText>
        {passwordField('REPEAT', props.repeatPlaceholder, [repeat, setRepeat], second, last.next)}
        <LegacyCodeInput
          value={code}
          onChangeText={(text) => setCode(text.replace(/\s/g, ''))}
          codes={codes}
          disabled={!email}
          onSendCode={afterCheck(codes.send)}
          inputRef={last.codeInput}
        />
      </KeyboardScrollView>
      <View style={styles.footer}>
        {agreement?.CheckLicense}
        <FormSubmitButton
          testId={submitKey}
          title={translate(submitKey)}
          disabled={!(props.needsAddress ? isEmail(email) : email) || !password || code.length !== 4}
          isLoading={sending}
          onPress={afterCheck(submit)}
          style={styles.inFooter}
        />
      </View>
      <CaptchaModal {...codes.captcha} />
    </>
  )
})
