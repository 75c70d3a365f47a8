/*
 * Tests requests from the call down to `fetch`, which is replaced by a fake that records each
 * request in `sent` and replies with whatever `answer` returns. The phone's clock is set by hand,
 * so a token's age is exact and renewal can be tested to the second. `ports.logout` and
 * `ports.setTokenInfo` are mocks that change `globals` and the secure store, which lets a test see
 * the effect on later requests. The outer `beforeEach` resets these, but the modules under test
 * keep their own memory of tokens.
 */
import { globals } from '@/config/globals'
import { getAppIDInfo } from '@/config/templateAccess'
import { wait } from '@/config/utils/wait'
import { ports } from '../ports'
import { SecureStore } from '../secureStore'
import { Toast } from '../toast'
import { aepRequest } from './aepRequest'
import { openApiRequest } from './openApi'
import { handleTokenInvalid } from './tokenInvalid'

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
/**
 * Each test sets this to play the server. It may return a promise, which keeps a request open
 * until the test settles it.
 */
let answer: (request: Sent) => Answer | Promise<Answer>

/** The server's clock, and the phone's, which is wrong. */
const SERVER = 100
const PHONE = 5000
/**
 * By the server the token lasts from 100 to 820; on the phone that is 5000 to 5720, with the half
 * at 5360. If `receivedAt` were ignored, the token would look long expired.
 */
const LIFE = 720
const now = () => Date.now() / 1000
/**
 * Time stands still at this second until the next call.
 */
const at = (seconds: number) => jest.spyOn(Date, 'now').mockReturnValue(seconds * 1000)
const keep = (refreshToken: string, receivedAt: number) =>
  SecureStore.change({
    refreshToken,
    createdAt: String(SERVER),
    expiredAt: String(SERVER + LIFE),
    receivedAt: String(receivedAt),
  })

const sentTo = (part: string) => sent.filter(({ url }) => url.includes(part))

beforeEach(async () => {
  sent.length = 0
  answer = () => ({ body: { code: 200, data: {} } })
  window.fetch = jest.fn(async (url: any, options: any) => {
    const request = { url, ...options } as Sent
    sent.push(request)
    const { status = 200, body } = await answer(request)
    // A string goes out as it is, so '<html>' or '' makes `json()` reject as a real body would.
    const text = typeof body === 'string' ? body : JSON.stringify(body)
    return {
      ok: status < 300,
      status,
      json: async () => JSON.parse(text),
      text: async () => text,
    }
  }) as any
  globals.token = 'old'
  // A higher `session` is how requests under way learn that theirs has ended.
  ports.logout = jest.fn(async () => {
    globals.session += 1
  })
  // The new token is stored as received now, so it gets a full life of 720 seconds from this
  // moment.
  ports.setTokenInfo = jest.fn(async ({ token, refreshToken }) => {
    globals.token = token
    await keep(refreshToken!, now())
  })
  at(PHONE)
  await keep('renew', PHONE)
})

// A code may come as a text. Code 0 from a server becomes 1, because 0 is kept for answers that
// never came or can't be used, such as HTTP 500, whose body is not read for a code.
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

// A `null` body still gets an envelope, with `data: null`, while a request without a body gets
// none. A caller's own `Authorization` is kept.
test('a body is sent in the envelope, unless `disabledWapper` is set', async () => {
  await aepRequest('app/a', { method: 'POST', body: null })
  await aepRequest('app/b', { method: 'POST', body: '{"a":1}', disabledWapper: true })
  await aepRequest('app/c', { method: 'POST', headers: { Authorization: 'own' } }, false)
  expect(sent.map(({ method, body, headers }) => [method, body, headers.Authorization])).toEqual([
    ['POST', JSON.stringify({ appKey: appId, data: null, version: '1.0' }), 'old'],
    ['POST', '{"a":1}', 'old'],
    ['POST', undefined, 'own'],
  ])
})

describe('renewal of the session', () => {
  // `beforeEach` writes a new token into this shared object, so tests must not rely on the one
  // given here.
  const renewed = {
    body: {
      code: 200,
      data: {
        token: 'new',
        refresh_token: 'renew2',
        created_at: SERVER,
        expired_at: SERVER + LIFE,
        uid: '1',
      },
    },
  }
  const ok = { body: { code: 200 } }
  /** Holds back the answer to the renewal until the returned function is called with it. */
  const renewal = () => {
    let reply = (_: Answer) => {}
    // The promise's function runs at once, so `reply` is the real resolver before anyone can call
    // it.
    const replied = new Promise<Answer>((resolve) => (reply = resolve))
    answer = ({ url }) => (url.includes(RENEWAL) ? replied : ok)
    return (given: Answer) => {
      reply(given)
      // Gives the code that waits for the renewal a turn to store the new token or note the
      // failure.
      return wait(0)
    }
  }
  const tokens = (path: string) => sentTo(path).map(({ headers }) => headers.Authorization)
  // The module remembers tokens between the tests: each test gets new ones.
  let count = 0
  // Runs after the outer `beforeEach` and replaces its token. A repeated name would bring back the
  // life and the failure that `refreshToken.ts` keeps for it.
  beforeEach(() => {
    count += 1
    globals.token = `old${count}`
    renewed.body.data.token = `new${count}`
  })

  test('in the second half of a token’s life it runs in the background, and pauses after a failure', async () => {
    // Age 360 is exactly half of 720, which is not yet due; one second more is.
    at(PHONE + LIFE / 2)
    await aepRequest('app/any')
    expect(sentTo(RENEWAL)).toHaveLength(0)

    at(PHONE + LIFE / 2 + 1)
    const reply = renewal()
    // Both requests finish although the renewal is still unanswered, which shows that they don't
    // wait for it and share one.
    await Promise.all(['app/1', 'app/2'].map((path) => aepRequest(path)))
    expect([sentTo(RENEWAL).length, ...tokens('app/1'), ...tokens('app/2')]).toEqual([
      1,
      `old${count}`,
      `old${count}`,
    ])
    expect(JSON.parse(sentTo(RENEWAL)[0].body!).data).toEqual({
      clientId: appId,
      refresh: true,
      refresh_token: 'renew',
    })
    // The failure is noted at 5361. Until 5421, 60 seconds later, requests go on with the old
    // token and start no renewal.
    await reply({ status: 503, body: '' })
    await aepRequest('app/3')
    expect(sentTo(RENEWAL)).toHaveLength(1)

    at(PHONE + LIFE / 2 + 61)
    // The reply is given before anything asks for it, so the renewal that `app/4` starts is
    // answered at once. `app/4` itself still carries the old token; `app/5` has the new one.
    await renewal()(renewed)
    await aepRequest('app/4')
    await wait(0)
    await aepRequest('app/5')
    expect([sentTo(RENEWAL).length, ...tokens('app/4'), ...tokens('app/5')]).toEqual([
      2,
      `old${count}`,
      `new${count}`,
    ])
  })

  test('if it gets no answer, no request is sent with an expired token', async () => {
    // Age 720 equals the length, which already counts as expired.
    at(PHONE + LIFE)
    answer = ({ url }) => (url.includes(RENEWAL) ? { status: 503, body: '' } : ok)
    expect(await aepRequest('app/any')).toMatchObject({ code: 0, success: false })
    // A lost answer doesn't prove that the session is over, so even a refused token must not log
    // the user out here.
    handleTokenInvalid(9006)
    await wait(0)
    expect([sentTo('app/any').length, jest.mocked(ports.logout).mock.calls.length]).toEqual([0, 0])

    // The pause after a failure doesn't hold for an expired token: the renewal is tried again at
    // the same second.
    answer = ({ url }) => (url.includes(RENEWAL) ? renewed : ok)
    await Promise.all([aepRequest('app/any'), aepRequest('app/any')])
    expect(tokens('app/any')).toEqual([`new${count}`, `new${count}`])
  })

  test('a request that was refused because of it is sent again with the new token', async () => {
    at(PHONE + LIFE / 2 + 1)
    const reply = renewal()
    const replied = answer
    // The server refuses the old token while its renewal is still open; the renewal itself is
    // answered by the function set before.
    answer = (request) =>
      request.headers.Authorization === `old${count}` && !request.url.includes(RENEWAL)
        ? { body: { code: 505 } }
        : replied(request)
    // Not awaited yet: the refused request waits for the renewal, which is answered only below.
    const request = aepRequest('app/any')
    await wait(0)
    await reply(renewed)
    expect(await request).toMatchObject({ success: true })
    expect(tokens('app/any')).toEqual([`old${count}`, `new${count}`])
    expect(ports.logout).not.toHaveBeenCalled()
  })

  test.each([
    ['after the logout', () => (globals.token = undefined)],
    ['in the session of somebody else', () => (globals.token = 'other')],
  ])('its answer changes nothing %s', async (_name, meanwhile) => {
    at(PHONE + LIFE)
    answer = ({ url }) => {
      if (url.includes(RENEWAL)) {
        // The token changes while the renewal is under way, so `renew` finds that its own is no
        // longer current and drops the new one. Storing it would bring back a session that has
        // ended.
        meanwhile()
        globals.session += 1
      }
      return renewed
    }
    await aepRequest('app/any')
    expect([sentTo(RENEWAL).length, sentTo('app/any').length]).toEqual([1, 0])
    expect(ports.setTokenInfo).not.toHaveBeenCalled()
  })
})

// The token is at the start of its life, so no renewal can explain the refusal and the session
// ends.
test.each([526, 505])('code %i ends the session', async (code) => {
  answer = () => ({ body: { code, message: 'ended' } })
  expect(await aepRequest('app/any')).toMatchObject({ code, message: 'ended' })
  expect(ports.logout).toHaveBeenCalledTimes(1)
})

// Only the first case logs out and shows a message. The others have a code that doesn't end the
// session, a token that is no longer the current one, or nobody logged in.
test.each([
  [9006, 'old', true, 1],
  [9007, 'old', true, 0],
  [8011, 'older', true, 0],
  [8012, 'old', false, 0],
])('platform code %i for the token "%s", logged in: %s', async (code, token, loggedIn, times) => {
  const toast = jest.spyOn(Toast, 'error').mockImplementation(() => {})
  // The spy may be the one from the case before, with its calls still counted.
  toast.mockClear()
  if (!loggedIn) globals.token = undefined
  handleTokenInvalid(code, token)
  await wait(0)
  expect(ports.logout).toHaveBeenCalledTimes(times)
  expect(toast).toHaveBeenCalledTimes(times)
})

test('the open API returns status and body unchanged', async () => {
  answer = ({ url }) =>
    url.endsWith('gone') ? { status: 404, body: { error: 1 } } : { status: 204, body: '' }
  // An HTTP error keeps its parsed body, unlike in `aepRequest`, where `data` becomes empty.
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
])('%s: an answer after the end of its session is a failure with `isStale`', async (_name, ask) => {
  expect(await ask()).not.toHaveProperty('isStale')
  // The session ends while the request is under way, so even a good answer must not reach the
  // caller as data.
  answer = () => {
    globals.session += 1
    return { body: { code: 200, data: [1] } }
  }
  expect(await ask()).toMatchObject({ success: false, code: 0, data: {}, isStale: true })
})

test('no scanned value leads a request to another address', async () => {
  for (const ask of [aepRequest, openApiRequest]) {
    expect((await ask('app/sharing/../users')).success).toBe(false)
    // Encoded dots count as well, in either case of the letters, since they can be resolved like
    // plain ones.
    expect((await ask('app/sharing/%2E%2e/users')).success).toBe(false)
  }
  // Failing isn't enough: nothing may have been sent at all.
  expect(sent).toEqual([])
})
