/*
 * Keeps the typed account and code, derives from them whether a log-in is possible, and returns
 * props grouped for the account field, the code field and the start button. Sending a code and
 * logging in both go through the caller's `afterCheck`, so the caller also has to render the
 * matching `CheckLicense`.
 */
import { useEffect, useState } from 'react'
import { useCodeRequest } from '@/components/forms/useCodeRequest'
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { useTask } from '@/components/hooks/useTask'
import { useUpdateEffect } from '@/components/hooks/useUpdateEffect'
import { keyValue } from '@/platform/keyValue'
import { LAST_ACCOUNT } from '@/services/account/accountData'
import { accountName } from '@/services/account/patterns'
import { valideteInput } from '@/services/account/validators'
import { navigation } from '@/services/navigation'
import { useStore } from '@/stores/context'
import type { useAgreementCheck } from './useAgreementCheck'

/** State of a log-in by a code that is sent to the account. It also creates an account for new people. */
export function useCodeLogin(
  kind: 'phone' | 'phoneAndEmail',
  { isAgree, afterCheck }: ReturnType<typeof useAgreementCheck>,
) {
  const { language, loginState } = useStore()
  const [account, setAccount] = useState('')
  const [code, setCode] = useState('')
  const { codeInput, next } = useAutoFocus()

  const { phoneAndEmailError, codeError, showAreaCode } = valideteInput(account, code, kind)
  const fullAccount = accountName(account, language.phoneCode)
  // `next` runs once a code is sent, the same function that the account field gets as `onNext`.
  const codes = useCodeRequest(fullAccount, { withToken: kind === 'phone', onSent: next })
  const ready = account !== '' && !codeError

  useEffect(() => {
    // Storage answers late, so text typed in the meantime wins over the remembered account.
    const fill = (last: string | null) => last && setAccount((own) => own || last)
    keyValue.getItem(LAST_ACCOUNT.phone).then(fill, () => {})
  }, [])

  // A refused log-in leaves the form as it is. The account is stored as typed, not as
  // `fullAccount`, since it goes back into the field next time; a failed write is ignored.
  const [logIn, isLoading] = useTask(async () => {
    const country = kind === 'phone' ? language.country : undefined
    const { success } = await loginState.login(fullAccount, code, country)
    if (!success) return
    navigation.reset({ name: 'Main' })
    await keyValue.setItem(LAST_ACCOUNT.phone, account).catch(() => {})
  })

  // Logs in as soon as the last digit of the code is typed.
  useUpdateEffect(() => {
    // Depends on `isAgree` too, so ticking the box after the code is complete also logs in.
    // Editing only the account doesn't.
    if (ready) afterCheck(logIn)()
  }, [code, isAgree])

  // The `disabled` of the code field stops the sending of a code, not the typing of one.
  return {
    showAreaCode,
    captcha: codes.captcha,
    accountField: { kind, value: account, onChangeText: setAccount, onNext: next },
    codeField: {
      codes,
      disabled: phoneAndEmailError,
      onSendCode: afterCheck(codes.send),
      value: code,
      onChangeText: setCode,
      inputRef: codeInput,
    },
    startButton: { disabled: !ready, isLoading, onPress: afterCheck(logIn) },
  }
}
