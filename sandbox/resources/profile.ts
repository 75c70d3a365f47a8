/*
 * Lets the person who is logged in read, edit and delete their account. Each handler looks the
 * account up by its session, and those that write check the request first and then change that
 * same object, so a refusal must come before the first assignment. A new phone number, a new mail
 * address and a deletion also need a code, which is taken after the other checks.
 */
import { type Account, accounts, mobileOf, splitMobile } from '../accounts.ts'
import { homes } from '../homes.ts'
import { type Call, caller, fail, NO_SESSION, ok, Refusal, type Resource, readBody } from '../http.ts'
import { wallets } from '../wallets.ts'
import type { World } from '../world.ts'
import { codes } from './codes.ts'
import { checkPassword } from './login.ts'
import { pictureAddress } from './pictures.ts'

const REFUSED = 504
const NUMBER_TAKEN = 9018
const MAIL_TAKEN = 1000030
const WRONG_PASSWORD = 1000033
const WECHAT_TAKEN = 1000019
/**
 * Phone and mail share this pair of answers for a wrong and an expired code; deletion has its own.
 */
const NEW_ADDRESS = { wrong: 9010, expired: 1000024 }
const HOLDS_COINS = 1000014
const DELETION_REFUSALS = { wrong: 1000034, expired: 1000035 }

/** The account as the app gets it. */
const detail = (c: Call, account: Account) => ({
  uid: account.uid,
  nickname: account.nickName,
  avatar: pictureAddress(c, account.avatar),
  gender: account.gender,
  identity: account.identity,
  birthday: account.birthday && `${account.birthday} 00:00:00`,
  address: account.address,
  mobile: mobileOf(account),
  email: account.email,
  openid: account.openid,
  hasPass: account.passwordHash !== '',
  lang: account.lang,
})

/** Like `caller`, but also for an external account that has no phone number yet. */
function anyCaller(c: Call, world: World) {
  const account = accounts(world).byAnySession(c.req.header('authorization') ?? '')
  if (!account) throw new Refusal(NO_SESSION, 'The session has ended')
  return account
}

/** Fields that the app may change without a code, with their names in `Account` where these differ. */
const FREE = { nickname: 'nickName', avatar: 0, gender: 0, identity: 0, address: 0, lang: 0 } as const

/** A saved profile replaces the former one: fields that it lacks become empty. */
const BLANK = { nickname: '', avatar: '', gender: undefined, identity: undefined, birthday: '', address: '' }

/**
 * Copies only the fields in `FREE`, plus the birthday, so a body can't change the mail address or
 * the phone number here. A 0 in `FREE` means the same name in `Account`: `nickname` goes to
 * `nickName`, `avatar` to `avatar`. The test is `in`, so a key that is present with `undefined`
 * still clears its field.
 */
function change(account: Account, body: Record<string, any>) {
  for (const [field, own] of Object.entries(FREE)) {
    if (field in body) Object.assign(account, { [own || field]: body[field] })
  }
  // Keeps the date only: "2024-05-01 00:00:00" becomes "2024-05-01", and `detail` appends the time
  // again. Null becomes an empty text.
  if ('birthday' in body) account.birthday = String(body.birthday ?? '').slice(0, 10)
}

/** The account of the person who is logged in. */
export const profile: Resource = (app, world) => {
  const people = () => accounts(world())

  app.get('/aep/app/smart_home/users/detail', (c) => ok(c, detail(c, anyCaller(c, world()))))

  app.put('/aep/app/smartHome/users', async (c) => {
    // The body has to be spread last to win over the blanks. `lang` isn't among the blanks, so it
    // survives a body that lacks it.
    change(caller(c, world()), { ...BLANK, ...(await readBody(c)) })
    return ok(c)
  })

  app.put('/aep/app/smartHome/users/mobile', async (c) => {
    // An external account gets its first number here, so `caller` would be too strict.
    const account = anyCaller(c, world())
    const { mobile, code } = await readBody(c)
    const other = people().byMobile(mobile)
    if (other && other !== account) return fail(c, NUMBER_TAKEN, 'Somebody else has this number')
    codes(world()).take(mobile, 'bind', code, NEW_ADDRESS)
    Object.assign(account, splitMobile(mobile))
    return ok(c)
  })

  app.put('/aep/app/smartHome/users/mail', async (c) => {
    const account = caller(c, world())
    const { mail, code } = await readBody(c)
    const other = people().byEmail(mail)
    if (other && other !== account) return fail(c, MAIL_TAKEN, 'Somebody else has this address')
    codes(world()).take(mail, 'bind', code, NEW_ADDRESS)
    account.email = mail
    return ok(c)
  })

  app.post('/aep/app/smart_home/pwd', async (c) => {
    const account = caller(c, world())
    const { oldPassword = '', newPassword } = await readBody(c)
    // An account without a password skips this test and sets its first one.
    if (account.passwordHash && !people().passwordFits(account, oldPassword)) {
      return fail(c, WRONG_PASSWORD, 'The old password is wrong')
    }
    // The result is unused, so a bad password can stop the call only by a throw, which must come
    // before `setPassword`.
    checkPassword(newPassword)
    people().setPassword(account, newPassword)
    return ok(c)
  })

  app.post('/aep/app/smart_home/binding_wechat', async (c) => {
    const account = caller(c, world())
    const { openId, unionId, avatar, nickname } = await readBody(c)
    const other = people().byExternal('wechat', unionId)
    if (other && other !== account) return fail(c, WECHAT_TAKEN, '该微信已绑定其他账号')
    account.external.wechat = unionId
    account.openid = openId
    // Fills the picture and the name only where the account has none.
    account.avatar ||= avatar ?? ''
    account.nickName ||= nickname ?? ''
    return ok(c)
  })

  app.post('/aep/app/smart_home/unbind_wechat', async (c) => {
    const account = caller(c, world())
    const { openId } = await readBody(c)
    // Without the first test, a call that lacks `openId` would match an account whose `openid` is
    // undefined.
    if (!openId || account.openid !== openId) return fail(c, REFUSED, '没有绑定该微信')
    delete account.external.wechat
    account.openid = undefined
    return ok(c)
  })

  app.delete('/aep/app/smartHome/users', async (c) => {
    const account = caller(c, world())
    const { type, code } = await readBody(c)
    if (wallets(world()).hasBought(account.uid)) return fail(c, HOLDS_COINS, 'Coins remain')
    codes(world()).take(type === 2 ? account.email : mobileOf(account), 'delete', code, DELETION_REFUSALS)
    people().remove(account.uid)
    homes(world()).tidy()
    return ok(c)
  })

  app.get('/aep/tavemi/app/user/checkProfile', (c) =>
    ok(c, { needComplete: !caller(c, world()).profileDone }),
  )

  app.post('/aep/tavemi/app/user/saveProfile', async (c) => {
    const account = caller(c, world())
    const body = await readBody(c)
    if (!body.nickname || !body.identity || !body.birthday) return fail(c, REFUSED, '资料不完整')
    // Without `BLANK`, fields that the body lacks keep their values, unlike in the PUT above.
    change(account, body)
    account.profileDone = true
    return ok(c)
  })
}
