import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { secureStorage } from '@/platform/secure'
import { debugLog } from '@/services/debugLog'
import { type NavigationHandle, setNavigation } from '@/services/navigation'
import { PushManager } from '@/services/push/PushManager'
import { RNQenUserManagerModule } from '@/services/sdk/bridge'
import { SecureStore } from '@/services/secureStore'
import type { RootStores } from './registry'
import { connectSession, getToken, login, logout, setTokenInfo } from './session'

let token = ''
const loginState = { getToken: () => token, setToken: (next: string) => (token = next) }
const deviceList = { cleanData: jest.fn() }
const resetAccount = jest.fn()
const routes = [{ key: '1', name: 'Main' }]
const reset = jest.fn()

const session = { token: 'A', uid: '1', refreshToken: 'renew', createdAt: 1, expiredAt: 2 }
const stored = () =>
  Promise.all(
    ['token', 'uid', 'refreshToken', 'createdAt', 'expiredAt'].map((key) => SecureStore.getItem(key)),
  )

/** As the log-in of the login store does it. */
async function enter(info = session as Parameters<typeof login>[0]) {
  await login(info)
  loginState.setToken(info.token)
}

beforeEach(async () => {
  jest.restoreAllMocks()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  connectSession({ loginState, deviceList, resetAccount } as unknown as RootStores)
  setNavigation({ isReady: () => true, routes: () => routes, reset } as unknown as NavigationHandle)
  reset.mockClear()
  token = ''
  await enter()
})

test('a logout leaves only the uid, and leads to the login page', async () => {
  expect(await stored()).toEqual(['A', '1', 'renew', '1', '2'])
  const unbind = jest.spyOn(PushManager, 'deleteAlias').mockImplementation(() => {
    expect(globals.token).toBe('A')
  })
  jest.spyOn(RNQenUserManagerModule, 'logout').mockRejectedValue(new Error('no SDK'))
  deviceList.cleanData.mockImplementationOnce(() => {
    throw new Error('broken')
  })
  const ending = logout()
  // Work that is still under way must not fetch the account's things again.
  expect(globals.token).toBeUndefined()
  await ending
  expect(unbind).toHaveBeenCalledTimes(1)
  expect(await stored()).toEqual([null, '1', null, null, null])
  expect(reset).toHaveBeenCalledWith({ name: 'Login' })
  await logout()
  expect(reset).toHaveBeenCalledTimes(1)
})

test('the debug log of one account is not there for the next', async () => {
  const rows = () => {
    let seen: unknown[] = []
    debugLog.connect((all) => (seen = all))()
    return seen.length
  }
  debugLog.setDev(true)
  debugLog.log('what the first one did')
  await enter()
  const own = rows()
  await enter({ token: 'B', uid: '2' })
  debugLog.setDev(false)
  expect([own > 0, rows()]).toEqual([true, 0])
})

test("the end of a session doesn't touch the next one", async () => {
  let cleared = () => {}
  globals.clearWidgetData = () => new Promise((resolve) => (cleared = resolve))
  const ending = logout()
  await enter({ token: 'B', uid: '2' })
  cleared()
  await ending
  globals.clearWidgetData = undefined
  expect(globals.token).toBe('B')
  expect(await stored()).toEqual(['B', '2', null, null, null])
  expect(reset).not.toHaveBeenCalled()
})

test('a logout that overtakes the storing of a session removes it', async () => {
  const storing = setTokenInfo({ ...session, token: 'A2' })
  await Promise.all([logout(), storing])
  expect(await getToken()).toBeNull()
})

test('a session works for this run though it could not be stored', async () => {
  jest.spyOn(secureStorage, 'setItem').mockRejectedValue(new Error('locked'))
  const tell = jest.spyOn(RNQenUserManagerModule, 'updateAuthorizeData')
  expect(await login({ token: 'C', uid: '3' })).toBe(true)
  expect(tell).toHaveBeenCalledWith({ uid: '3', token: 'C' })
  expect(globals).toMatchObject({ token: 'C', uid: '3', isAnonymous: false })
})

test('what an older version kept in the plain store moves over', async () => {
  await keyValue.setItem('wifiData', 'secret')
  expect(await SecureStore.getItem('wifiData')).toBe('secret')
  expect(await keyValue.getItem('wifiData')).toBeNull()
  expect(await secureStorage.getItem('wifiData')).toBe('secret')
})
