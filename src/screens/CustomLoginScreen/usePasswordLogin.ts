import { useEffect, useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { keyValue } from '@/platform/keyValue'
import { isEmail } from '@/services/account/validators'
import { useStores } from '@/stores/context'

/** The address that last came in by its password. */
const LAST_EMAIL = 'email'

export type PasswordLogin = ReturnType<typeof usePasswordLogin>

/** An e-mail address, its password, and the way in with them. */
export function usePasswordLogin(countryCode?: string) {
  const { loginState } = useStores()
  const [account, setAccount] = useState('')
  const [password, setPassword] = useState('')

  useEffect(() => {
    const fill = (last: string | null) => last && setAccount((typed) => typed || last)
    keyValue.getItem(LAST_EMAIL).then(fill, () => {})
  }, [])

  const [logIn, isLoading] = useTask(async () => {
    // The store goes on to the first page by itself.
    const { success } = await loginState.loginByPassword(account, password, countryCode)
    if (success) await keyValue.setItem(LAST_EMAIL, account).catch(() => {})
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
