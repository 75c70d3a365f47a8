/*
 * Checks the sandbox's basic services over HTTP: sessions, push bindings, uploads, terms and time
 * zones. `call` sends a request and flattens status and body into one object, and `post` wraps it
 * for the endpoints that expect the app's envelope. Where no endpoint shows or changes something,
 * the tests reach into `sandbox.world`, which the server in this same process uses too. A reset
 * before each test keeps them apart.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import { accounts } from './accounts.ts'
import { pushBindings } from './resources/session.ts'
import { terms } from './resources/terms.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())
beforeEach(() => sandbox.reset())

/**
 * A body that starts with a brace is spread over the result, so a `status` field in it would hide
 * the HTTP status. Other bodies, also empty ones, come back as `text`.
 */
const call = async (path: string, init: RequestInit = {}) => {
  const answer = await fetch(sandbox.address + path, init)
  const text = await answer.text()
  return { status: answer.status, ...(text.startsWith('{') ? JSON.parse(text) : { text }) }
}
/**
 * The outcome is in the body's `code`: a refusal is read from there, as 505 below, and not from
 * the HTTP status.
 */
const post = (path: string, authorization: string, data: object) =>
  call(path, {
    method: 'POST',
    headers: { authorization },
    body: JSON.stringify({ appKey: 'app', data, version: '1.0' }),
  })

test('a refresh token works once, also after the session’s token has expired, but only for a month', async () => {
  const DAY = 24 * 3600 * 1000
  const first = accounts(sandbox.world).open('1001')
  const renew = (session: { token: string }, refresh_token: string) =>
    post('/aep/app/user/refresh_token', session.token, { refresh_token })
  // A wrong guess must not use up the real refresh token, which still has to work two lines below.
  assert.equal((await renew(first, 'guessed')).code, 505)
  // Eight days are past the seven that a token lives, as the difference of 7 * 24 * 3600 seconds
  // below confirms.
  sandbox.world.setClock(Date.now() + 8 * DAY)
  const { code, data } = await renew(first, first.refreshToken)
  assert.equal(code, 200)
  assert.equal(data.expired_at - data.created_at, 7 * 24 * 3600)
  assert.equal((await renew(first, first.refreshToken)).code, 505)
  // The second session was opened on day 8, so on day 39 its refresh token is 31 days old. It has
  // not been used yet, so only its age can be the reason for the refusal.
  sandbox.world.setClock(Date.now() + 39 * DAY)
  assert.equal((await renew(data, data.refresh_token)).code, 505)
})

test('a phone gets the push notices of the account that was bound to it last, which no other account can unbind', async () => {
  const [one, two] = ['1001', '1002'].map((uid) => accounts(sandbox.world).open(uid).token)
  await post('/aep/app/jpush_binding/add', one, { registerId: 'phone' })
  await post('/aep/app/jpush_binding/add', two, { registerId: 'phone' })
  // The first account's request comes after the phone has passed to the second, so it must leave
  // the binding alone.
  await post('/aep/app/jpush_binding/del', one, { registerId: 'phone' })
  assert.equal(pushBindings(sandbox.world).get('phone'), '1002')
})

test('an uploaded file is served unchanged, and only people who are logged in can upload', async () => {
  const body = new FormData()
  // The byte 255 can't occur in UTF-8, so the file would come back changed if the server ever
  // treated it as text.
  body.append('file', new File([new Uint8Array([1, 2, 255])], 'a.png', { type: 'image/png' }))
  const path = '/upload/tavemi/file/singleUpload?repo=aep'
  assert.equal((await call(path, { method: 'POST', body })).code, 505)
  const authorization = accounts(sandbox.world).open('1001').token
  const { data } = await call(path, { method: 'POST', body, headers: { authorization } })
  const file = await fetch(data.sourceUrl)
  assert.equal(file.headers.get('content-type'), 'image/png')
  assert.deepEqual([...new Uint8Array(await file.arrayBuffer())], [1, 2, 255])
})

test('each user has to agree to new terms once', async () => {
  const headers = { 'x-quenmar-user-token': accounts(sandbox.world).open('1001').token }
  // The answer depends on the version that this user signed last: raising it to 1.1 asks again,
  // though 1.0 was signed.
  const mustSign = async () => (await call('/app/users/terms?locate=zh', { headers })).need_to_sign
  const sign = () =>
    call('/app/users/terms', { method: 'PUT', headers, body: JSON.stringify({ locate: 'zh', terms: [{}] }) })
  assert.equal(await mustSign(), true)
  await sign()
  assert.equal(await mustSign(), false)
  terms(sandbox.world).version = '1.1'
  assert.equal(await mustSign(), true)
  assert.equal((await call('/app/users/terms')).status, 401)
})

test("an appliance's time zone belongs to those who may use it", async () => {
  // `init` is spread last, so headers given in it would replace the token. The PUT passes only a
  // method and a form.
  const ask = (uid: string, init: RequestInit = {}) =>
    call('/v2/provisions/products/any/devices/sbxPumpR86000000000001', {
      headers: { 'x-quenmar-user-token': accounts(sandbox.world).open(uid).token },
      ...init,
    })
  const body = new FormData()
  body.append('timezone_id', '13')
  // '-1' stands for a zone that nobody has set. Account 1002 gets 404, as if the appliance did not
  // exist.
  assert.equal((await ask('1001')).timezone_id, '-1')
  assert.equal((await ask('1001', { method: 'PUT', body })).status, 200)
  assert.equal((await ask('1001')).timezone_id, '13')
  assert.equal((await ask('1002')).status, 404)
})
