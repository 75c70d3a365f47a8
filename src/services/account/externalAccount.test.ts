/*
 * Tests signing in through other providers and turning their answers into the backend's fields.
 * The network and the provider modules are mocked, so each test chooses what they answer. Sign-in
 * is checked for its result or failure code, and the conversion with a table of sample answers.
 */
import { settings } from '@/config/settings'
import { googleSignIn } from '@/platform/googleSignIn'
import { wechat } from '@/platform/wechat'
import { fetchJson } from '../request/fetchJson'
import { aepParams, authorize, PROVIDER_MISSING } from './externalAccount'

jest.mock('../request/fetchJson')
jest.mock('@/platform/wechat')
jest.mock('@/platform/googleSignIn')

/**
 * Turns both callbacks into one promise. A failure resolves as an object with only `code`, so
 * tests compare it like a result.
 */
const signIn = (id: string) =>
  new Promise<object>((resolve) => {
    authorize(
      { id },
      (result) => resolve(result),
      (code) => resolve({ code }),
    )
  })
/**
 * Queues one answer for each expected request, in order; undefined stands for a request that
 * failed. The reset also removes answers that an earlier case left unused.
 */
const answers = (...list: (object | undefined)[]) => {
  const mock = jest.mocked(fetchJson).mockReset()
  for (const data of list) {
    mock.mockResolvedValueOnce(data ? { success: true, data } : { success: false, err: 'lost' })
  }
  return mock
}

test('a WeChat sign-in returns the user’s WeChat profile', async () => {
  jest.mocked(wechat.authorize).mockResolvedValue({ errCode: 0, code: 'once' })
  const person = { openid: 'o', unionid: 'u', sex: 2 }
  // The first answer is for the token request, the second for the profile.
  const request = answers({ access_token: 'a', openid: 'o' }, person)
  const result = await signIn('wechat')
  expect(result).toMatchObject({ state: 'success', token: 'a', openid: 'o' })
  const query = new URL(request.mock.calls[0][0]).searchParams
  expect(Object.fromEntries(query)).toMatchObject({ code: 'once', secret: settings.wechat.secret })
  expect(aepParams({ id: 'wechat' }, 'zh', result)).toMatchObject({ token: 'a', unionId: 'u', sex: 2 })
})

test('Google gets the app’s client id at each sign-in, not at the start', async () => {
  jest.mocked(googleSignIn.signIn).mockResolvedValue({ idToken: 't', user: { id: 'o' } })
  authorize({ id: 'google', appID: 'client' }, jest.fn(), jest.fn())
  // Lets pending promise callbacks run, since `authorize` itself returns nothing that could be
  // awaited.
  await Promise.resolve()
  expect(googleSignIn.signIn).toHaveBeenCalledWith(expect.objectContaining({ iosClientId: 'client' }))
})

test('every sign-in that is cancelled or fails calls `onFail`', async () => {
  jest.mocked(wechat.authorize).mockResolvedValue({ errCode: -2 })
  expect(await signIn('wechat')).toEqual({ code: -2 })
  jest.mocked(wechat.authorize).mockResolvedValue({ errCode: 0, code: 'c' })
  // The three cases are a lost token request, a token answer that carries an error code, and a
  // good token followed by a lost profile request.
  for (const list of [[undefined], [{ errcode: 1 }], [{ access_token: 'a', openid: 'o' }, undefined]]) {
    answers(...list)
    expect(await signIn('wechat')).toEqual({ code: -1 })
  }
  jest.mocked(googleSignIn.signIn).mockRejectedValue({ code: 'SIGN_IN_CANCELLED' })
  expect(await signIn('google')).toEqual({ code: 'SIGN_IN_CANCELLED' })
  expect(await signIn('qq')).toEqual({ code: PROVIDER_MISSING })
})

const json = JSON.stringify

// Each row gives a provider, its answer and the fields expected from it. Gender 男 becomes 1, while
// values outside the known ones, such as x or 3, become 0. Facebook and Google rows have no union
// id, so the open id takes its place.
test.each([
  ['qq', { originData: json({ gender: '男' }) }, { appKey: 'id', appKeySecret: 'secret', sex: 1 }],
  ['qq', { originData: json({ gender: 'x' }) }, { sex: 0 }],
  ['wechat', { originData: json({ unionid: 'u', sex: 3 }) }, { unionId: 'u', sex: 0 }],
  ['facebook', { openId: 'o', originData: json({}) }, { unionId: 'o' }],
  ['google', { token: 't', openId: 'o' }, { appKey: 'id', appKeySecret: '', unionId: 'o', token: 't' }],
  ['apple', { identityToken: 'i', authorizationCode: 'c' }, { tokenIdentity: 'i', isOauth: false }],
])('the answer of %s is converted to the backend’s fields', (id, result, expected) => {
  const params = aepParams({ id, appID: 'id', secret: 'secret' }, 'en', result as never)
  // Compares only the fields named in the row, besides language and provider, so further fields
  // don't matter.
  expect(params).toMatchObject({ lang: 'en', thirdType: id, ...expected })
})
