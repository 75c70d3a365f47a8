import { useEffect, useRef, useState } from 'react'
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
  const [isLoading, setIsLoading] = useState(false)
  const busy = useRef(false)

  useEffect(() => {
    const fill = (last: string | null) => last && setAccount((typed) => typed || last)
    keyValue.getItem(LAST_EMAIL).then(fill, () => {})
  }, [])

  async function logIn() {
    if (busy.current) return
    busy.current = true
    setIsLoading(true)
    try {
      // The store goes on to the first page by itself.
      const { success } = await loginState.loginByPassword(account, password, countryCode)
      if (success) await keyValue.setItem(LAST_EMAIL, account).catch(() => {})
    } finally {
      busy.current = false
      setIsLoading(false)
    }
  }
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
