/*
 * Logs accounts in and registers them by phone code, mail code, password, carrier token or
 * external provider. A route first checks the proof it was given, then finds or adds the account,
 * and `enter` or `loginResult` opens the session. An external account without a phone number gets
 * a provisional session instead, which the binding route exchanges for a full one, either by
 * adding the number or by merging the account into the one that has it.
 */
import { type Account, accounts, type Provider, splitMobile } from '../accounts.ts'
import { type Call, fail, NO_SESSION, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'
import { codes } from './codes.ts'
import { carrier, personId } from './externalServices.ts'

const REFUSED = 504
const NOT_KNOWN = 1000000
const ALREADY_BOUND = 1000019
const WRONG_PASSWORD = 1000033
const MAIL_TAKEN = 1000030
const NO_SUCH_MAIL = 1000067
/**
 * `codes.take` gets such a pair to tell a wrong code from an expired one. Binding a number has its
 * own pair.
 */
const LOGIN_REFUSALS = { wrong: 1000034, expired: 1000035 }
const BINDING_REFUSALS = { wrong: 9010, expired: 1000024 }

/**
 * 6 to 32 characters with at least one digit, one capital and one small letter: 'Abc123' fits,
 * 'abc123' doesn't.
 */
const PASSWORD = /^(?=.*\d)(?=.*[A-Z])(?=.*[a-z]).{6,32}$/

/** The answer to every successful log-in. */
function loginResult(world: World, { uid }: Account) {
  const { token, refreshToken, createdAt, expiredAt } = accounts(world).open(uid)
  return { uid, jwtAuthenticationDto: { token }, refreshToken, createdAt, expiredAt }
}

/** Logs in; an account without a language takes over the app's. */
function enter(c: Call, world: World, account: Account, lang = '') {
  // Fills in a missing language; one that the account already has stays, whatever the app sends.
  account.lang ||= lang
  return ok(c, loginResult(world, account))
}

/**
 * Throws instead of returning a result, so callers put it before the steps that change something.
 */
export function checkPassword(password: string) {
  if (!PASSWORD.test(password)) throw new Refusal(REFUSED, 'The password is too weak')
}

/** All ways to log in and to register. */
export const login: Resource = (app, world) => {
  // A function, so that the world is asked for at each use and not once when the routes are added.
  const people = () => accounts(world())

  app.post('/aep/app/user/loginByMobile', async (c) => {
    const { mobile, code, homeName, lang } = await readBody(c)
    // Comes before the account is looked up or added, so a refused code leaves no new account
    // behind.
    codes(world()).take(mobile, 'login', code, LOGIN_REFUSALS)
    const account = people().byMobile(mobile) ?? people().add({ ...splitMobile(mobile), homeName })
    return enter(c, world(), account, lang)
  })

  app.post('/aep/app/user/loginByMail', async (c) => {
    const { mail, code, homeName, lang } = await readBody(c)
    codes(world()).take(mail, 'login', code, LOGIN_REFUSALS)
    return enter(c, world(), people().byEmail(mail) ?? people().add({ email: mail, homeName }), lang)
  })

  app.post('/aep/app/smart_home/login/pwd', async (c) => {
    const { account: name, password, lang } = await readBody(c)
    // `name` may be a mail address or a phone number.
    const account = people().byEmail(name) ?? people().byMobile(name)
    if (!account) return fail(c, NOT_KNOWN, 'No such account')
    if (!people().passwordFits(account, password)) return fail(c, WRONG_PASSWORD, 'The password is wrong')
    return enter(c, world(), account, lang)
  })

  app.post('/aep/app/smart_home/login/mobile/onekey', async (c) => {
    const { loginToken, homeName, lang } = await readBody(c)
    const mobile = carrier(world()).redeem(loginToken)
    if (!mobile) return fail(c, REFUSED, 'The carrier does not know this token')
    const account = people().byMobile(mobile) ?? people().add({ ...splitMobile(mobile), homeName })
    return enter(c, world(), account, lang)
  })

  app.post('/aep/app/smart_home/register/pwd', async (c) => {
    const { account: email, password, code, homeName } = await readBody(c)
    // The address and the password are checked before the code is taken, so the user can correct
    // either without the code having been touched. The account is added last, and no session is
    // opened.
    if (people().byEmail(email)) return fail(c, MAIL_TAKEN, 'This address has an account')
    checkPassword(password)
    codes(world()).take(email, 'login', code, LOGIN_REFUSALS)
    people().setPassword(people().add({ email, homeName }), password)
    return ok(c)
  })

  app.post('/aep/app/smart_home/reset_pwd', async (c) => {
    const { email, password, code } = await readBody(c)
    const account = people().byEmail(email)
    if (!account) return fail(c, NO_SUCH_MAIL, 'No account has this address')
    // Same order as for registering: the code is taken once the new password is known to be
    // acceptable.
    checkPassword(password)
    codes(world()).take(email, 'login', code, LOGIN_REFUSALS)
    people().setPassword(account, password)
    return ok(c)
  })

  // For an external account without a phone number the token only serves to add one.
  app.post('/aep/app/smart_home/third_login', async (c) => {
    const body = await readBody(c)
    const id = personId(world(), body)
    if (!id) return fail(c, REFUSED, 'The provider does not know this token')
    const provider: Provider = body.thirdType
    // The language and the home's name count just for a new account; a known one is returned as it
    // is.
    const account =
      people().byExternal(provider, id) ??
      people().add({ external: { [provider]: id }, homeName: body.homeName, lang: body.lang })
    // With a phone number the log-in is complete, and the token is given a second time as
    // `userToken`, the name under which the other case returns it too.
    if (account.phone) {
      const result = loginResult(world(), account)
      return ok(c, { ...result, userToken: result.jwtAuthenticationDto.token })
    }
    const { token, refreshToken } = people().open(account.uid, 1800, true)
    return ok(c, { userToken: token, refreshToken })
  })

  app.post('/aep/app/smart_home/binding_mobile_and_merge_user_info', async (c) => {
    const { mobile, code, thirdPartyUserToken, thirdPartyType } = await readBody(c)
    const token = c.req.header('authorization') ?? ''
    const guest = people().byAnySession(token)
    // The same token must come in the header and in the body, and must belong to a session.
    if (!guest || thirdPartyUserToken !== token) return fail(c, NO_SESSION, 'The session has ended')
    codes(world()).take(mobile, 'bind', code, BINDING_REFUSALS)
    const known = people().byMobile(mobile)
    // Nobody else has the number, so the guest keeps its account and gets the number. The
    // provisional session is closed and a full one opened.
    if (!known || known === guest) {
      Object.assign(guest, splitMobile(mobile))
      people().close(token)
      return ok(c, loginResult(world(), guest))
    }
    const provider = thirdPartyType as Provider
    // Checked before anything is merged, so that an external account already tied to the number
    // isn't overwritten.
    if (known.external[provider]) return fail(c, ALREADY_BOUND, 'The number has such an account already')
    // The older account survives: it takes over the guest's external ids, and the guest's `openid`
    // if it has none. The guest is removed after that, and the session is opened for the survivor.
    Object.assign(known.external, guest.external)
    known.openid ??= guest.openid
    people().remove(guest.uid)
    return ok(c, loginResult(world(), known))
  })
}
