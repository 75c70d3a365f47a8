import { globals } from '@/config/globals'
import { getAppIDInfo } from '@/config/templateAccess'
import { ports } from '../ports'
import { SecureStore } from '../secureStore'
import { Toast } from '../toast'
import { aepRequest } from './aepRequest'
import { openApiRequest } from './openApi'
import { handleTokenInvalid } from './tokenInvalid'
import { uploadFile } from './uploadFile'

const RENEWAL = 'app/user/refresh_token'
const { appId } = getAppIDInfo()

interface Sent {
  url: string
  method: string
  headers: Record<string, string>
  body?: string
}
type Answer = { status?: number; body: unknown }

const sent: Sent[] = []
let answer: (request: Sent) => Answer | Promise<Answer>

const asked = (part: string) => sent.filter(({ url }) => url.includes(part))

beforeEach(async () => {
  sent.length = 0
  answer = () => ({ body: { code: 200, data: {} } })
  window.fetch = jest.fn(async (url: any, options: any) => {
    const request = { url, ...options } as Sent
    sent.push(request)
    const { status = 200, body } = await answer(request)
    const text = typeof body === 'string' ? body : JSON.stringify(body)
    return {
      ok: status < 300,
      status,
      json: async () => JSON.parse(text),
      text: async () => text,
    }
  }) as any
  globals.token = 'old'
  ports.isLoggedIn = () => true
  ports.logout = jest.fn(async () => {
    globals.session += 1
  })
  ports.setTokenInfo = jest.fn(async ({ token, refreshToken, createdAt, expiredAt }) => {
    globals.token = token
    await SecureStore.setItem('refreshToken', refreshToken!)
    await SecureStore.setItem('createdAt', String(createdAt))
    await SecureStore.setItem('expiredAt', String(expiredAt))
  })
  await SecureStore.setItem('refreshToken', 'renew')
  await SecureStore.setItem('createdAt', '100')
  await SecureStore.setItem('expiredAt', '820')
  jest.spyOn(Date, 'now').mockReturnValue(460_000)
})

test.each<[string, Answer, object]>([
  ['a success', { body: { code: '200', data: [1] } }, { code: 200, message: '', success: true, data: [1] }],
  [
    'a refusal',
    { body: { code: 504, message: 'no' } },
    { code: 504, message: 'no', success: false, data: {} },
  ],
  ['no code', { body: { code: 0, message: 'no' } }, { code: 1, message: 'no', success: false, data: {} }],
  ['HTTP 500', { status: 500, body: { code: 504 } }, { code: 0, message: '', success: false, data: {} }],
  ['no JSON', { body: '<html>' }, { code: 0, message: '', success: false, data: {} }],
])('%s becomes a result', async (_name, given, result) => {
  answer = () => given
  expect(await aepRequest('app/any')).toEqual(result)
  expect(ports.logout).not.toHaveBeenCalled()
})

test('a body travels in the envelope, unless it is to go as it is', async () => {
  await aepRequest('app/a', { method: 'post', body: null })
  await aepRequest('app/b', { method: 'POST', body: '{"a":1}', disabledWapper: true })
  await aepRequest('app/c', { method: 'POST', headers: { Authorization: 'own' } }, false)
  expect(sent.map(({ method, body, headers }) => [method, body, headers.Authorization])).toEqual([
    ['POST', JSON.stringify({ appKey: appId, data: null, version: '1.0' }), 'old'],
    ['POST', '{"a":1}', 'old'],
    ['POST', undefined, 'own'],
  ])
})

describe('renewal of the session', () => {
  const renewed = {
    body: {
      code: 200,
      data: { token: 'new', refresh_token: 'renew2', created_at: 461, expired_at: 1181, uid: '1' },
    },
  }

  test('requests at the same time share one, once more than half of the life has passed', async () => {
    await aepRequest('app/any')
    expect(asked(RENEWAL)).toHaveLength(0)

    jest.spyOn(Date, 'now').mockReturnValue(461_000)
    answer = ({ url }) => (url.includes(RENEWAL) ? renewed : { body: { code: 200 } })
    await Promise.all(['app/1', 'app/2', 'app/3'].map((path) => aepRequest(path)))
    await aepRequest('app/4')
    expect(asked(RENEWAL)).toHaveLength(1)
    expect(JSON.parse(asked(RENEWAL)[0].body!).data).toEqual({
      clientId: appId,
      refresh: true,
      refresh_token: 'renew',
    })
    expect(['app/1', 'app/2', 'app/3', 'app/4'].map((path) => asked(path)[0].headers.Authorization)).toEqual(
      Array(4).fill('new'),
    )
  })

  test.each([
    ['after the logout', () => (ports.isLoggedIn = () => false)],
    ['in the session of somebody else', () => (globals.token = 'other')],
  ])('its answer changes nothing %s', async (_name, meanwhile) => {
    jest.spyOn(Date, 'now').mockReturnValue(461_000)
    answer = ({ url }) => {
      if (url.includes(RENEWAL)) meanwhile()
      return renewed
    }
    await aepRequest('app/any')
    expect(asked(RENEWAL)).toHaveLength(1)
    expect(ports.setTokenInfo).not.toHaveBeenCalled()
    expect(asked('app/any').filter(({ headers }) => headers.Authorization === 'other')).toEqual([])
  })
})

test.each([
  [526, 'old', 1],
  [505, 'new', 0],
])('code %i ends the session only if that is the one refused (now "%s")', async (code, now, times) => {
  answer = () => {
    globals.token = now
    return { body: { code, message: 'ended' } }
  }
  expect(await aepRequest('app/any')).toMatchObject({ code, message: 'ended' })
  expect(ports.logout).toHaveBeenCalledTimes(times)
})

test.each([
  [9006, 'old', true, 1],
  [9007, 'old', true, 0],
  [8011, 'older', true, 0],
  [8012, 'old', false, 0],
])('platform code %i for the token "%s", logged in: %s', (code, token, loggedIn, times) => {
  const toast = jest.spyOn(Toast, 'error').mockImplementation(() => {})
  toast.mockClear()
  ports.isLoggedIn = () => loggedIn
  handleTokenInvalid(code, token)
  expect(ports.logout).toHaveBeenCalledTimes(times)
  expect(toast).toHaveBeenCalledTimes(times)
})

test('the open API answers with status and body as they came', async () => {
  answer = ({ url }) =>
    url.endsWith('gone') ? { status: 404, body: { error: 1 } } : { status: 204, body: '' }
  expect(await openApiRequest('app/gone')).toEqual({ data: { error: 1 }, status: 404, success: false })
  expect(await openApiRequest('app/empty', { notAppId: true })).toEqual({
    data: '',
    status: 204,
    success: true,
  })
  expect(sent[1].headers).toEqual({ 'Content-Type': 'application/json', 'X-Quenmar-User-token': 'old' })
})

test.each([
  ['aepRequest', () => aepRequest('app/any')],
  ['openApiRequest', () => openApiRequest('app/any')],
  ['uploadFile', () => uploadFile({ body: new FormData() })],
])('%s: an answer after the end of its session is a failure that is marked', async (_name, ask) => {
  expect(await ask()).not.toHaveProperty('isStale')
  answer = () => {
    globals.session += 1
    return { body: { code: 200, data: [1] } }
  }
  expect(await ask()).toMatchObject({ success: false, code: 0, data: {}, isStale: true })
})

test('no scanned value leads a request to another address', async () => {
  for (const ask of [aepRequest, openApiRequest]) {
    expect((await ask('app/sharing/../users')).success).toBe(false)
    expect((await ask('app/sharing/%2E%2e/users')).success).toBe(false)
  }
  expect(sent).toEqual([])
})
