import { keyValue } from '@/platform/keyValue'
import { forgetWebPages } from '@/platform/webData'
import { SecureStore } from '../secureStore'

/** Keys to remove at logout. Listed here, since the module that wrote an entry may not be loaded in this run. */
const STORED_FOR_ACCOUNT = ['HOME_HEADER_WEATHER', 'community_search_history', 'last_baby']
const SECRETS_OF_ACCOUNT = ['PasswordStorageKey']

/** Keys of the phone number and e-mail address with which the log-in forms are filled. */
export const LAST_ACCOUNT = { phone: 'account', email: 'email' } as const

const resets = new Set<() => unknown>()

/** Registers a function that empties what a module outside the stores keeps of an account, such as a cache. */
export const onAccountReset = (reset: () => unknown) => {
  resets.add(reset)
}

const removeAll = (keys: string[]) => {
  for (const key of keys) keyValue.removeItem(key).catch(console.warn)
}

/** Call after an account was deleted. A mere log-out keeps these entries for the next log-in. */
export const forgetLastAccount = () => removeAll(Object.values(LAST_ACCOUNT))

export function clearAccountData() {
  for (const reset of resets) reset()
  forgetWebPages().catch(console.warn)
  removeAll(STORED_FOR_ACCOUNT)
  for (const key of SECRETS_OF_ACCOUNT) SecureStore.removeItem(key).catch(() => {})
}
