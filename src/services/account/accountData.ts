import { keyValue } from '@/platform/keyValue'
import { forgetWebPages } from '@/platform/webData'
import { SecureStore } from '../secureStore'

/** Named here, because the module that stored an entry in an earlier run may not be loaded in this one. */
const STORED_FOR_ACCOUNT = [
  'HOME_HEADER_WEATHER',
  'clock_zones',
  'community_search_history',
  'last_baby',
  'last_feedings',
  'last_pumpings',
]
const SECRETS_OF_ACCOUNT = ['PasswordStorageKey']

/** The number or address that waits in the log-in form. */
const LAST_ACCOUNT = ['account', 'email']

const resets = new Set<() => unknown>()

/** For what is kept of an account outside the stores, such as a module's cache: `reset` empties it. */
export const onAccountReset = (reset: () => unknown) => {
  resets.add(reset)
}

const removeAll = (keys: string[]) => {
  for (const key of keys) keyValue.removeItem(key).catch(console.warn)
}

/** For an account that is no more. Whoever only logs out finds their number again. */
export const forgetLastAccount = () => removeAll(LAST_ACCOUNT)

export function clearAccountData() {
  for (const reset of resets) reset()
  forgetWebPages().catch(console.warn)
  removeAll(STORED_FOR_ACCOUNT)
  for (const key of SECRETS_OF_ACCOUNT) SecureStore.removeItem(key).catch(() => {})
}
