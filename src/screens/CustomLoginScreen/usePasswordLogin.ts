/*
 * Holds the fields of a password log-in, pre-fills the account from stored data and hands both to
 * the login store. `logIn` stores the address after a success.
 */
import { useEffect, useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { keyValue } from '@/platform/keyValue'
import { LAST_ACCOUNT } from '@/services/account/accountData'
import { isEmail } from '@/services/account/validators'
import { useStore } from '@/stores/context'

export type PasswordLogin = ReturnType<typeof usePasswordLogin>

/** State of a log-in by e-mail address and password. */
export function usePasswordLogin(countryCode?: string) {
  const { loginState } = useStore()
  const [account, setAccount] = useState('')
  const [password, setPassword] = useState('')

  useEffect(() => {
    // The lookup is asynchronous, so text typed in the meantime wins; a missing address changes
    // nothing.
    const fill = (last: string | null) => last && setAccount((typed) => typed || last)
    keyValue.getItem(LAST_ACCOUNT.email).then(fill, () => {})
  }, [])

  const [logIn, isLoading] = useTask(async () => {
    // The store itself opens the first page after a success.
    const { success } = await loginState.loginByPassword(account, password, countryCode)
    // A failed write costs no more than the next pre-fill, so it's ignored.
    if (success) await keyValue.setItem(LAST_ACCOUNT.email, account).catch(() => {})
  })
  return {
    account,
    setAccount,
    password,
    setPassword,
    isLoading,
    ready: isEmail(account) && password !== '',
    logIn,
  }
}
