import { waitFor } from '@testing-library/react'
import { globals } from '@/config/globals'
import { loadLanguage, setLocale } from '@/config/i18n/translate'
import { shouldEnterProfileSetup } from '@/services/account/profileSetupGate'
import { navigation } from '@/services/navigation'
import * as api from '@/services/rest/account'
import { restartApp } from '@/services/restartApp'
import { Toast } from '@/services/toast'
import { LoginStateStore } from './LoginStateStore'
import type { RootStores } from './registry'
import { login as startSession } from './session'

jest.mock('./session', () => ({ login: jest.fn() }))
jest.mock('@/services/rest/account')
jest.mock('@/services/rest/platform')
jest.mock('@/services/restartApp')
jest.mock('@/services/toast')
jest.mock('@/services/account/profileSetupGate')

const server = jest.mocked(api)
const MOBILE = '+8613800000001'
const SESSION = {
  uid: '1',
  jwtAuthenticationDto: { token: 'T' },
  refreshToken: 'R',
  createdAt: 1,
  expiredAt: 2,
}

/**
 * Both helpers end in `as never`, so that short answers fit every mocked request without its full
 * type.
 */
const good = (data: object = {}) => ({ success: true, code: 200, message: '', data }) as never
const bad = (code: number, message = 'no') => ({ success: false, code, message, data: {} }) as never

/** Steps of the log-in, in the order in which they ran. */
let steps: string[]
let store: LoginStateStore
const step = (name: string) => () => void steps.push(name)
const userState = { userInfo: {} as object, getUserInfo: jest.fn(), changeUserInfo: jest.fn() }
const language = { key: 'en', updateLanguage: jest.fn() }
const appState = { showAlert: jest.fn(), hideAlert: jest.fn() }

const errors = () => jest.mocked(Toast.error).mock.calls.map(([text]) => text)

beforeEach(() => {
  // This also removes return values and implementations, so the ones that the tests share are set
  // again below.
  jest.resetAllMocks()
  steps = []
  globals.token = undefined
  userState.userInfo = {}
  // The store ignores what this returns and asks `isLoggedIn` afterwards, so the token is what
  // matters here.
  jest.mocked(startSession).mockImplementation(async () => {
    steps.push('session')
    globals.token = 'T'
    return true
  })
  jest.spyOn(navigation, 'reset').mockImplementation((...routes) => void steps.push(routes[0].name))
  globals.LicenseModal = { checkLicense: step('consent'), checkNewLicense() {} }
  const homes = { cleanData: step('homes') }
  const deviceList = { getDeviceList: step('devices') }
  store = new LoginStateStore({ userState, language, appState, homes, deviceList } as unknown as RootStores)
})

test('a log-in runs its steps in order and opens the next page without waiting for slow requests', async () => {
  // Requests that stay unanswered: if the log-in awaited one of them, the test would time out.
  const never = new Promise<never>(() => {})
  server.uploadUserActive.mockReturnValue(never)
  userState.getUserInfo.mockReturnValue(never)
  await store.loginSuccessAndGoToMain(SESSION)
  // 'consent' is missing because the language check, which leads to it, still waits for the user's
  // profile.
  expect(steps).toEqual(['session', 'homes', 'devices', 'Main'])
  expect(startSession).toHaveBeenCalledWith({
    token: 'T',
    uid: '1',
    refreshToken: 'R',
    createdAt: 1,
    expiredAt: 2,
  })
  jest.mocked(shouldEnterProfileSetup).mockResolvedValue(true)
  await store.loginSuccessAndGoToMain(SESSION)
  expect(steps.at(-1)).toBe('ProfileSetupStep1')
})

test('an answer without a session counts as a failed log-in', async () => {
  for (const call of [server.loginByMobile, server.loginByPwd, server.loginByOneKey]) {
    call.mockResolvedValue(good({ uid: '1' }))
  }
  // The first three resolve to an answer turned into a failure. The last one resolves to
  // undefined, since it only shows a toast.
  const answers = await Promise.all([
    store.login(MOBILE, '1234'),
    store.loginByPassword('a@b.cd', 'x'),
    store.loginByOneKey({ loginToken: 't' }),
    store.loginSuccessAndGoToMain({ userToken: 'u' }),
  ])
  expect(answers.map((answer) => answer?.success)).toEqual([false, false, false, undefined])
  expect(errors()).toHaveLength(4)
  // Without a token `loginSuccess` returns before it starts a session, so nothing of a former user
  // is touched.
  expect(steps).toEqual([])
})

test('a log-out during the log-in keeps the main tabs closed', async () => {
  // The session ends while the store waits for this check. The store asks `isLoggedIn` again
  // afterwards, and so doesn't navigate.
  jest.mocked(shouldEnterProfileSetup).mockImplementation(async () => {
    globals.token = undefined
    return false
  })
  await store.loginSuccessAndGoToMain(SESSION)
  expect(steps).not.toContain('Main')
  // The pages of these log-ins continue after a success, so the end of the session has to count as a failure.
  jest.mocked(startSession).mockResolvedValue(true)
  // The token is still undefined and the new `startSession` mock doesn't set one, so `enter` turns
  // these good answers into failures.
  for (const call of [server.loginByMobile, server.loginByOneKey]) call.mockResolvedValue(good(SESSION))
  const answers = [await store.login(MOBILE, '1234'), await store.loginByOneKey({ loginToken: 't' })]
  expect(answers.map(({ success }) => success)).toEqual([false, false])
})

test("the offer to switch to the account's language is written in that language", async () => {
  setLocale('en')
  userState.userInfo = { lang: 'zh' }
  await store.loginSuccess(SESSION)
  // `loginSuccess` doesn't wait for the offer, so the alert may come after it has resolved.
  await waitFor(() => expect(appState.showAlert).toHaveBeenCalled())
  // The consent check waits until the person has chosen a language.
  expect(steps).not.toContain('consent')
  const [title, , [keep, take]] = appState.showAlert.mock.calls[0]
  // The app is still in English here, so Chinese characters in the title show that the text was
  // translated for 'zh'.
  expect(title).toMatch(/\p{Script=Han}/u)

  // Reports success at once, which runs the consent check that the store passes as the second
  // argument.
  userState.changeUserInfo.mockImplementation((_changes, onSuccess) => onSuccess())
  keep.onClick()
  // Keeping the app's language writes it to the profile, so the two agree from then on.
  expect(userState.changeUserInfo.mock.calls[0][0]).toEqual({ lang: 'en' })
  expect(steps).toContain('consent')
  await take.onClick()
  expect(language.updateLanguage).toHaveBeenCalledWith({ key: 'zh', name: 'zh' })
  expect(restartApp).toHaveBeenCalled()
})

test('the account and the code token decide which request sends a code', async () => {
  for (const call of [server.getMailCode, server.getMobileCode, server.getMobileCodeV2]) {
    call.mockResolvedValue(good())
  }
  // Set by hand to show that a code which was sent clears the captcha state.
  store.setCaptchaRequired(true)
  await store.getCode('a@b.cd', 'token', 'id', 'text')
  // An e-mail address takes precedence: the code token and the captcha are left out of the
  // request.
  expect(server.getMailCode).toHaveBeenCalledWith({ mail: 'a@b.cd' })
  expect(store.captchaRequired).toBe(false)
  await store.getCode(MOBILE)
  // The store also passes captcha fields that are undefined; this matcher treats those as absent.
  expect(server.getMobileCode).toHaveBeenCalledWith({ mobile: MOBILE })
  await store.getCode(MOBILE, 'token', 'id', 'text')
  const captcha = { captchaId: 'id', captchaCode: 'text' }
  expect(server.getMobileCodeV2).toHaveBeenCalledWith({ mobile: MOBILE, codeToken: 'token', ...captcha })
})

// Code 610 asks for a captcha without a toast, and 612 explains itself and loads a new picture.
// For 611 and 1000018 the picture stays. With 504 the server's own message is shown, and an answer
// without a message gets the general text.
test.each([
  { code: 610, shown: [], fetched: 1 },
  { code: 612, shown: ['图形验证码已过期'], fetched: 1 },
  { code: 611, shown: ['图形验证码错误'], fetched: 0 },
  { code: 1000018, shown: ['图形验证码错误'], fetched: 0 },
  { code: 504, shown: ['no'], fetched: 0 },
  { code: 0, message: '', shown: ['验证码发送失败，请重试'], fetched: 0 },
])('a code refused with $code', async ({ code, message, shown, fetched }) => {
  await loadLanguage('zh')
  setLocale('zh')
  // Rows without a `message` get 'no' from `bad`; for 612 the store's own text wins over it.
  server.getMobileCode.mockResolvedValue(bad(code, message))
  server.getCaptcha.mockResolvedValue(good({ id: 'i', image: 'AAAA' }))
  await store.getCode(MOBILE)
  expect(errors()).toEqual(shown)
  expect(server.getCaptcha).toHaveBeenCalledTimes(fetched)
  expect(store.captchaRequired).toBe(code === 610)
  expect(store.captchaImage).toBe(fetched ? 'data:image/jpeg;base64,AAAA' : '')
})

/**
 * The store compares the whole message, so this has to match its constant to the letter.
 */
const RATE_LIMIT_MESSAGE = 'yunpian send sms response error: code = 8'
// For a phone number, captcha errors such as 610 and 1000018 stay silent. The same 610 for an
// e-mail address is an ordinary failure with a toast.
test.each([
  { code: 610, message: 'no', shown: [] },
  { to: 'a@b.cd', code: 610, message: 'no', shown: ['验证码发送失败，请重试'] },
  { code: 1000018, message: 'no', shown: [] },
  { code: 8000005, message: 'no', shown: ['验证码发送失败，请重试'] },
  { code: 500, message: RATE_LIMIT_MESSAGE, shown: ['获取验证码过于频繁，请稍后再试'] },
  { code: 0, message: '', shown: ['验证码发送失败，请重试'] },
])('a code for the logged-in user, refused with $code', async ({ to = MOBILE, code, message, shown }) => {
  await loadLanguage('zh')
  setLocale('zh')
  server.getMobileCode.mockResolvedValue(bad(code, message))
  // Both requests refuse alike, so a different toast can only come from the kind of account.
  server.getMailCode.mockResolvedValue(bad(code, message))
  await store.getCodeFor(2, to)
  expect(errors()).toEqual(shown)
})

test("an external account's log-in is kept until a phone number is bound, but not for another account", async () => {
  server.thirdLogin.mockResolvedValueOnce(bad(504))
  await store.thirdLogin({ thirdType: 'wechat' })
  expect(store.thirdLoginParams).toBeNull()
  // The answer carries `userToken` but no JWT, and still counts as a success: `thirdLogin` starts
  // no session and leaves that to its caller.
  server.thirdLogin.mockResolvedValueOnce(good({ userToken: 'u', refreshToken: 'r' }))
  expect((await store.thirdLogin({ thirdType: 'wechat', unionId: 'x' })).success).toBe(true)
  // The fields of the request are kept along with the tokens of the answer, which are stored under
  // their own third-party names.
  expect(store.thirdLoginParams).toMatchObject({ unionId: 'x', thirdPartyUserToken: 'u' })
  store.resetAccount()
  expect(store.thirdLoginParams).toBeNull()
})
