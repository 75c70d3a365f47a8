import { useEffect, useState } from 'react'
import { useCodeRequest } from '@/components/forms/useCodeRequest'
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { useTask } from '@/components/hooks/useTask'
import { useUpdateEffect } from '@/components/hooks/useUpdateEffect'
import { translate } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import { AccountPatterns } from '@/services/account/patterns'
import { numberBesidePrefix } from '@/services/account/phoneNumber'
import { valideteInput } from '@/services/account/validators'
import { navigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { CODE_EXPIRED } from '@/stores/LoginStateStore'
import type { useAgreementCheck } from './useAgreementCheck'

/** Storage key of the account that last logged in by a code. */
const LAST_ACCOUNT = 'account'

/** State of a log-in by a code that is sent to the account. It also creates an account for new people. */
export function useCodeLogin(
  kind: 'phone' | 'phoneAndEmail',
  { isAgree, afterCheck }: ReturnType<typeof useAgreementCheck>,
) {
  const { language, loginState } = useStores()
  const [typed, setTyped] = useState('')
  const [code, setCode] = useState('')
  const { codeInput, next } = useAutoFocus()

  const isNumber = kind === 'phone' || AccountPatterns.phone.test(typed)
  const account = isNumber ? numberBesidePrefix(language, typed) : typed
  const { phoneAndEmailError, codeError, showAreaCode } = valideteInput(account, code, kind)
  const fullAccount = showAreaCode ? language.phoneCode + account : account
  const codes = useCodeRequest(fullAccount, { withToken: kind === 'phone', onSent: next })
  const explain = () => Toast.error(translate('INPUT_CORRECT_PHONE'))
  const ready = account !== '' && !codeError

  useEffect(() => {
    const fill = (last: string | null) => last && setTyped((own) => own || last)
    keyValue.getItem(LAST_ACCOUNT).then(fill, () => {})
  }, [])

  const [logIn, isLoading] = useTask(async () => {
    const country = kind === 'phone' ? language.country : undefined
    const answer = await loginState.login(fullAccount, code, country)
    if (answer.code === CODE_EXPIRED) codes.endCountdown()
    if (!answer.success) return
    navigation.reset({ name: 'Main' })
    await keyValue.setItem(LAST_ACCOUNT, typed).catch(() => {})
  })

  // Logs in as soon as the last digit of the code is typed.
  useUpdateEffect(() => {
    if (ready) afterCheck(logIn)()
  }, [code, isAgree])

  return {
    showAreaCode: showAreaCode && !typed.startsWith('+'),
    captcha: codes.captcha,
    accountField: { kind, value: typed, onChangeText: setTyped, onNext: next },
    codeField: {
      codes,
      disabled: !account,
      onSend: phoneAndEmailError ? explain : afterCheck(codes.send),
      value: code,
      onChangeText: setCode,
      inputRef: codeInput,
    },
    startButton: { disabled: !ready, isLoading, onPress: afterCheck(logIn) },
  }
}
