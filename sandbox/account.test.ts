/*
 * Tests logging in, registering and changing accounts through HTTP requests to a sandbox server
 * that all tests here share. Requests go through a few small helpers, while codes, captchas and
 * sessions are read straight from the sandbox's world, where a person would look at a phone or a
 * picture. Time passes only by moving the world's clock. Results are judged by the `code` in the
 * JSON answer, not by the HTTP status.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import settings from '../settings/sandbox.json' with { type: 'json' }
import { accounts, DEMO_EMAIL, DEMO_PASSWORD } from './accounts.ts'
import { babies } from './resources/babies.ts'
import { codes, type Purpose } from './resources/codes.ts'
import { carrier } from './resources/externalServices.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())
// Tests reuse the same numbers and accounts, and one of them even deletes account 1001, so each
// must start from a fresh state.
beforeEach(() => sandbox.reset())

const MINUTE = 60_000
const PHONE = '+8613900000009'

async function ask(method: string, path: string, data?: object, headers: Record<string, string> = {}) {
  // Without data the body stays undefined, as fetch refuses a GET request that has one.
  const body = data && JSON.stringify({ appKey: 'app', data, version: '1.0' })
  const answer = await fetch(sandbox.address + path, { method, body, headers })
  return answer.json() as Promise<any>
}
const post = (path: string, data: object, headers = {}) => ask('POST', `/aep/${path}`, data, headers)
const as = (token: string) => ({ authorization: token })

const later = (time: number) => sandbox.world.setClock(sandbox.world.now() + time)
/**
 * The world is looked up at each call, so this stays right even if a reset puts another one in
 * place.
 */
const received = (to: string, purpose?: Purpose) => codes(sandbox.world).last(to, purpose)?.code

/**
 * Knows only two purposes: type 2 is read back as 'bind', anything else as 'login'. A code for
 * deleting an account (type 3) therefore has to be fetched with `received`.
 */
async function codeFor(mobile: string, type?: number) {
  assert.equal((await post('app/user/mobileCode', { mobile, type })).code, 200)
  return received(mobile, type === 2 ? 'bind' : 'login')
}

test('a code logs in once, within five minutes, and only if it was sent for that', async () => {
  const enter = (code?: string) => post('app/user/loginByMobile', { mobile: PHONE, code, homeName: '我的家' })
  const code = await codeFor(PHONE)
  // A second request right after the first is refused; elsewhere the clock is moved a minute
  // between codes.
  assert.equal((await post('app/user/mobileCode', { mobile: PHONE })).code, 8000005)
  // Picks a code that is sure to be wrong, even if the real one is 0000. The failed try must not
  // use up the real code, which logs in next.
  assert.equal((await enter(code === '0000' ? '0001' : '0000')).code, 1000034)

  const { data } = await enter(code)
  const detail = await ask(
    'GET',
    '/aep/app/smart_home/users/detail',
    undefined,
    as(data.jwtAuthenticationDto.token),
  )
  assert.equal(detail.data.mobile, PHONE)
  assert.equal(accounts(sandbox.world).all.get(data.uid)?.homeName, '我的家')
  assert.equal((await enter(code)).code, 1000034)

  // Six minutes exceed the five that a code lasts. An expired code has its own answer, 1000035,
  // whereas a used one is treated like a wrong one, 1000034.
  const old = await codeFor(PHONE)
  later(6 * MINUTE)
  assert.equal((await enter(old)).code, 1000035)
  // This code is fresh and correct but was sent for binding, so a log-in must refuse it. The line
  // after shows that a later log-in finds the same account and doesn't add another.
  assert.equal((await enter(await codeFor(PHONE, 2))).code, 1000034)
  assert.equal((await enter(await codeFor(PHONE))).data.uid, data.uid)
})

test('after too many codes the next one needs a captcha', async () => {
  const send = (headers = {}) => post('app/user/mobileCode', { mobile: PHONE }, headers)
  // The minute after each code keeps the limit on quick repeats out of play, so the fourth request
  // is refused for the number of codes alone.
  for (let i = 0; i < 3; i++) {
    assert.equal((await send()).code, 200)
    later(MINUTE)
  }
  assert.equal((await send()).code, 610)

  const { data } = await ask('GET', '/aep/app/captcha/gen')
  const [kind, picture] = data.captchaImage.split(',')
  assert.equal(kind, 'data:image/png;base64')
  // Bytes 1 to 3 of a PNG file are the letters "PNG"; byte 0 isn't a letter.
  assert.equal(Buffer.from(picture, 'base64').toString('latin1', 1, 4), 'PNG')
  const text = codes(sandbox.world).captchas.get(data.captchaId)?.text ?? ''
  const reply = (code: string) => ({ 'x-quenmar-captcha-id': data.captchaId, 'x-quenmar-captcha-code': code })
  assert.equal((await send(reply('????'))).code, 611)

  // The second version of the route also wants a token. The wrong captcha gives 1000018; the right
  // one with the same token gives 504, the answer that other tests here expect for a made-up or
  // used token.
  const token = (await ask('GET', '/aep/app/user/codeToken')).data
  const v2 = await post('app/user/v2/mobileCode', { mobile: PHONE, token }, reply('????'))
  assert.equal(v2.code, 1000018)
  assert.equal((await post('app/user/v2/mobileCode', { mobile: PHONE, token }, reply(text))).code, 504)

  // Capitals don't matter, and the failed tries above have left the captcha valid. Success uses it
  // up: a minute later the same answer gives 612.
  assert.equal((await send(reply(text.toLowerCase()))).code, 200)
  later(MINUTE)
  assert.equal((await send(reply(text))).code, 612)
})

test('an e-mail account is registered, logged in to and given a new password', async () => {
  const email = 'new@example.com'
  const enter = (account: string, password: string) => post('app/smart_home/login/pwd', { account, password })
  const mailCode = async () => {
    await post('app/user/mailCode', { mail: email })
    return received(email)
  }
  assert.equal((await enter(email, 'Secret12')).code, 1000000)
  const form = { account: email, password: 'Secret12', code: await mailCode() }
  // Refused because of the address. The code must survive this, since the next line registers with
  // it.
  assert.equal((await post('app/smart_home/register/pwd', { ...form, account: DEMO_EMAIL })).code, 1000030)
  assert.equal((await post('app/smart_home/register/pwd', form)).code, 200)
  assert.equal((await enter(email, 'Secret12')).code, 200)
  // Stored hashes are a salt and hexadecimal digits, in which "Secret12" can't turn up by chance.
  assert.ok(![...accounts(sandbox.world).all.values()].some((one) => one.passwordHash.includes('Secret12')))

  const reset = { email, password: 'Secret34', code: await mailCode() }
  assert.equal((await post('app/smart_home/reset_pwd', { ...reset, email: 'no@example.com' })).code, 1000067)
  assert.equal((await post('app/smart_home/reset_pwd', reset)).code, 200)
  // 1000033 means a wrong password, unlike 1000000 above for an address without an account.
  assert.equal((await enter(email, 'Secret12')).code, 1000033)
  assert.equal((await enter(DEMO_EMAIL, DEMO_PASSWORD)).data.uid, '1001')
})

/** A token with which one of WeChat's users logs in to the app. */
async function wechatToken(person: string) {
  // Follows WeChat's two steps: the person's consent gives a code, which is then exchanged for an
  // access token. Each call starts with a new consent, so no token is shared between log-ins.
  const { code } = await ask('POST', '/parties/wechat/grant', { person, appid: settings.wechat.appID })
  const query = new URLSearchParams({ appid: settings.wechat.appID, secret: settings.wechat.secret, code })
  return (await ask('GET', `/sns/oauth2/access_token?${query}`)).access_token as string
}

test('an external account can do little without a phone number, and joins the account that has the number', async () => {
  const enter = async (token: string) => post('app/smart_home/third_login', { thirdType: 'wechat', token })
  assert.equal((await enter('made up')).code, 504)
  const known = await enter(await wechatToken('wx-union-papa'))
  assert.equal(known.data.uid, '1002')

  const { data } = await enter(await wechatToken('wx-union-sunny'))
  // No uid is sent yet. The session is a limited one: it can read the account, but other requests
  // get 505 as if nobody were logged in.
  assert.deepEqual(Object.keys(data).sort(), ['refreshToken', 'userToken'])
  const header = as(data.userToken)
  assert.equal((await ask('GET', '/aep/app/smart_home/users/detail', undefined, header)).data.mobile, '')
  assert.equal((await ask('GET', '/aep/app/user/active', undefined, header)).code, 505)

  const bind = (mobile: string, code?: string) =>
    post(
      'app/smart_home/binding_mobile_and_merge_user_info',
      { mobile, code, thirdPartyType: 'wechat', thirdPartyUserToken: data.userToken },
      header,
    )
  assert.equal((await bind('+8613800000001', '????')).code, 9010)
  // The code is correct here, so 1000019 refuses the number itself, while 9010 above is about the
  // code.
  assert.equal((await bind('+8613800000002', await codeFor('+8613800000002', 2))).code, 1000019)
  const bound = await bind('+8613800000001', await codeFor('+8613800000001', 2))
  assert.equal(bound.data.uid, '1001')
  // From now on the same WeChat user gets straight into 1001, without binding again.
  assert.equal((await enter(await wechatToken('wx-union-sunny'))).data.uid, '1001')
})

test('a token of the carrier logs in once, to the account with the SIM card’s number', async () => {
  const enter = (loginToken: string) => post('app/smart_home/login/mobile/onekey', { loginToken })
  carrier(sandbox.world).insert()
  const { token } = await ask('POST', '/parties/carrier/token', {})
  assert.equal((await enter(token)).data.uid, '1001')
  assert.equal((await enter(token)).code, 504)
})

test('people only change their own account, and its phone number only with a code sent to the new one', async () => {
  // Opens the sessions directly in the world, which spares this test the log-in requests.
  const [mama, papa] = ['1001', '1002'].map((uid) => as(accounts(sandbox.world).open(uid).token))
  const detail = async (who: object) =>
    (await ask('GET', '/aep/app/smart_home/users/detail', undefined, who as never)).data
  // fetch needs a full address here, so this also fails if the server sends a bare path as the
  // avatar.
  const face = await fetch((await detail(mama)).avatar)
  assert.equal(face.headers.get('content-type'), 'image/png')
  await ask('PUT', '/aep/app/smartHome/users', { nickname: '妈妈', mobile: PHONE }, mama)
  const { nickname, mobile, address } = await detail(mama)
  // The number stays although another was sent, and the address, which was left out, is empty
  // afterwards.
  assert.deepEqual([nickname, mobile, address], ['妈妈', '+8613800000001', ''], 'the record is replaced')
  assert.equal((await detail(papa)).nickname, '小满爸爸')
  const move = (mobile: string, code?: string) =>
    ask('PUT', '/aep/app/smartHome/users/mobile', { mobile, code }, mama)
  assert.equal((await move('+8613800000002', '0000')).code, 9018)
  assert.equal((await move(PHONE, await codeFor(PHONE, 2))).code, 200)
  assert.equal((await detail(mama)).mobile, PHONE)

  await post('app/user/mobileCode', { mobile: PHONE, type: 3 })
  // The code went to the new number, as the account has moved there. Deleting the account also
  // ends its session, hence 505 below.
  const end = { type: 1, code: received(PHONE, 'delete') }
  assert.equal((await ask('DELETE', '/aep/app/smartHome/users', end, mama)).code, 200)
  assert.equal((await ask('GET', '/aep/app/user/active', undefined, mama)).code, 505)
})

test('a new account’s profile is asked for until it is saved', async () => {
  // `add` leaves profileDone false, unlike for the families' people, who start with a finished
  // profile.
  const { uid } = accounts(sandbox.world).add({ phone: '13900000009' })
  const header = as(accounts(sandbox.world).open(uid).token)
  const needed = async () =>
    (await ask('GET', '/aep/tavemi/app/user/checkProfile', undefined, header)).data.needComplete
  assert.equal(await needed(), true)
  const body = { nickname: '新妈妈', identity: 1, birthday: '1996-02-29' }
  assert.equal((await post('tavemi/app/user/saveProfile', body, header)).code, 200)
  assert.equal(await needed(), false)
  await post('tavemi/app/baby/save', { name: '豆豆', birthday: '2026-01-02', gender: 1 }, header)
  assert.deepEqual(
    babies(sandbox.world)
      .of(uid)
      .map((baby) => baby.name),
    ['豆豆'],
  )
})
