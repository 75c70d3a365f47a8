/*
 * Runs log-in, log-out and the storing of a session against a secure storage in memory that
 * records each write. The tests are mostly about order: what changes immediately, what is written
 * first or last, and what a second log-in or a killed app finds. `beforeEach` connects the stores
 * and logs in user 1, so each test begins with that session. `stored` reads the session through
 * the running `SecureStore`, `afterRestart` through a fresh one.
 */
import { reaction } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { secureStorage } from '@/platform/secure'
import { CONSENT_KEY } from '@/services/account/consent'
import { debugLog } from '@/services/debugLog'
import { type NavigationHandle, setNavigation } from '@/services/navigation'
import { PushManager } from '@/services/push/PushManager'
import { RNQenUserManagerModule } from '@/services/sdk/bridge'
import { SecureStore } from '@/services/secureStore'
import type { RootStores } from './registry'
import { connectSession, getToken, login, logout, setTokenInfo } from './session'

/** The phone's secure storage: its content now (`kept`) and after each write (`moments`). */
const mockPhone = { kept: {} as Record<string, string>, moments: [] as object[] }
// Jest moves this call above the imports, and lets its factory refer to outer variables only if
// their names begin with `mock`.
jest.mock('@/platform/secure', () => {
  // Replaces the content instead of changing it, so that each entry of `moments` stays as it was
  // at that write.
  const write = async (kept: typeof mockPhone.kept) => {
    mockPhone.kept = kept
    mockPhone.moments.push(kept)
  }
  return {
    secureStorage: {
      getItem: async (key: string) => mockPhone.kept[key] ?? null,
      setItem: (key: string, value: string) => write({ ...mockPhone.kept, [key]: value }),
      removeItem: (key: string) =>
        write(Object.fromEntries(Object.entries(mockPhone.kept).filter(([name]) => name !== key))),
    },
  }
})

/**
 * `session.ts` itself uses only these two members of the stores, hence the cast in `beforeEach`.
 */
const deviceList = { cleanData: jest.fn() }
const resetAccount = jest.fn()
const routes = [{ key: '1', name: 'Main' }]
const reset = jest.fn()

const session = { token: 'A', uid: '1', refreshToken: 'renew', createdAt: 1, expiredAt: 2 }
const stored = (store = SecureStore) =>
  Promise.all(['token', 'uid', 'refreshToken', 'createdAt', 'expiredAt'].map((key) => store.getItem(key)))

/** The session that a new run finds in the given storage. */
async function afterRestart(kept: object) {
  let fresh = SecureStore
  // Loads the module anew, so that nothing the running copy holds in memory can answer. The
  // factory above then runs again, but on the same `mockPhone`.
  jest.isolateModules(() => {
    fresh = require('@/services/secureStore').SecureStore
  })
  mockPhone.kept = { ...kept }
  const found = await stored(fresh)
  // Null without a token, whatever else is stored; otherwise the five values as one text, such as
  // "A,1,renew,1,2".
  return found[0] && found.join()
}

beforeEach(async () => {
  jest.restoreAllMocks()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  connectSession({ deviceList, resetAccount } as unknown as RootStores)
  setNavigation({ isReady: () => true, routes: () => routes, reset } as unknown as NavigationHandle)
  reset.mockClear()
  globals.token = undefined
  // Without a stored consent `getToken` takes this for a new installation, removes the secrets and
  // returns null.
  await keyValue.setItem(CONSENT_KEY, 'true')
  await login(session)
})

test('a logout leaves only the uid, and leads to the login page', async () => {
  // The times were given as numbers, but `setTokenInfo` stores them as text.
  expect(await stored()).toEqual(['A', '1', 'renew', '1', '2'])
  const unbind = jest.spyOn(PushManager, 'deleteAlias').mockImplementation(async () => {
    expect(globals.token).toBe('A')
  })
  // This failure and that of `cleanData` are caught by `attempt`, so the log-out must still empty
  // the storage and open the login page.
  jest.spyOn(RNQenUserManagerModule, 'logout').mockRejectedValue(new Error('no SDK'))
  deviceList.cleanData.mockImplementationOnce(() => {
    throw new Error('broken')
  })
  // Not awaited yet: `logout` clears the token before its first `await`, which the next check
  // depends on.
  const ending = logout()
  // Removed immediately, so that running work can't load the account's data again.
  expect(globals.token).toBeUndefined()
  await ending
  expect(unbind).toHaveBeenCalledTimes(1)
  expect(await stored()).toEqual([null, '1', null, null, null])
  expect(reset).toHaveBeenCalledWith({ name: 'Login' })
  await logout()
  expect(reset).toHaveBeenCalledTimes(1)
})

test('the next account doesn’t get the debug log of the last one', async () => {
  const rows = () => {
    let seen: unknown[] = []
    debugLog.connect((all) => (seen = all))()
    return seen.length
  }
  debugLog.setDev(true)
  debugLog.log('what the first one did')
  // The same uid as the stored one, so the log is kept. The next log-in brings uid 2, and `login`
  // compares it with the stored uid before overwriting that.
  await login(session)
  const own = rows()
  await login({ token: 'B', uid: '2' })
  debugLog.setDev(false)
  expect([own > 0, rows()]).toEqual([true, 0])
})

test('an app that is killed during a log-in or log-out finds a whole session or none', async () => {
  // The order counts: the log-out ends the session of `beforeEach`, and the log-in then starts
  // from none.
  for (const change of [logout, () => login({ ...session, token: 'B', uid: '2', refreshToken: 'renew2' })]) {
    mockPhone.moments = []
    await change()
    const found = []
    // One at a time, because each call replaces the shared `mockPhone.kept`. The last one puts
    // back the final state, from which the next change goes on.
    for (const moment of mockPhone.moments) found.push(await afterRestart(moment))
    // Every moment but the last must show no session. So a log-out has to remove the token with
    // its first write, and a log-in has to add it with its last.
    expect(found.slice(0, -1)).toEqual(found.slice(1).map(() => null))
    expect(found.at(-1)).toBe(isLoggedIn() ? 'B,2,renew2,1,2' : null)
  }
})

test('a session without the user’s id has ended', async () => {
  expect(await getToken()).toBe('A')
  // The token itself stays stored; `getToken` withholds it because the uid is gone.
  await SecureStore.removeItem('uid')
  expect(await getToken()).toBeNull()
})

test('code that runs at a log-in finds the new account already stored', async () => {
  await logout()
  const seen: Promise<unknown>[] = []
  // Runs synchronously when the token is set. The log-out has kept uid 1, so a read that overtook
  // the write would find "1" instead of "2".
  const stop = reaction(isLoggedIn, () => seen.push(SecureStore.getItem('uid')))
  // Binds the phone to the user's pushes, and does nothing while nobody is logged in.
  jest.spyOn(PushManager, 'setAlias').mockImplementation(async () => {
    seen.push(Promise.resolve(isLoggedIn()))
  })
  await login({ token: 'B', uid: '2' })
  stop()
  expect(await Promise.all(seen)).toEqual(['2', true])
})

test("the end of a session doesn't touch the next one", async () => {
  let cleared = () => {}
  // Stays pending until `cleared` is called, so the widgets are still being cleared while the new
  // session is stored.
  globals.clearWidgetData = () => new Promise((resolve) => (cleared = resolve))
  const ending = logout()
  // Raises `globals.session` before the log-out resumes. The log-out then sees a number other than
  // its own, and leaves the widgets and the page alone.
  await login({ token: 'B', uid: '2' })
  cleared()
  await ending
  globals.clearWidgetData = undefined
  expect(globals.token).toBe('B')
  // This log-in brings no refresh token. That of user 1 must be gone, or it could renew the wrong
  // session.
  expect(await stored()).toEqual(['B', '2', null, null, null])
  expect(reset).not.toHaveBeenCalled()
})

test('a log-out while a session is being stored removes it', async () => {
  // Not awaited, so that its write has begun but the log-out's removal follows right behind and
  // has the last word.
  const storing = setTokenInfo({ ...session, token: 'A2' })
  await Promise.all([logout(), storing])
  expect(await getToken()).toBeNull()
})

test('a session works for this run though it could not be stored', async () => {
  // `attempt` catches the failed write. The token and uid in `globals` don't depend on it, and the
  // SDK is still told.
  jest.spyOn(secureStorage, 'setItem').mockRejectedValue(new Error('locked'))
  const tell = jest.spyOn(RNQenUserManagerModule, 'updateAuthorizeData')
  expect(await login({ token: 'C', uid: '3' })).toBe(true)
  expect(tell).toHaveBeenCalledWith({ uid: '3', token: 'C' })
  expect(globals).toMatchObject({ token: 'C', uid: '3' })
})

test('secrets that an older version kept in plain storage move to the secure one', async () => {
  await keyValue.setItem('wifiData', 'secret')
  // Reading is what moves the value: afterwards the plain storage no longer has it, and the secure
  // one does.
  expect(await SecureStore.getItem('wifiData')).toBe('secret')
  expect(await keyValue.getItem('wifiData')).toBeNull()
  expect(await secureStorage.getItem('wifiData')).toBe('secret')
})
