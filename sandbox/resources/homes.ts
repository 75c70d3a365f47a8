/*
 * Serves the homes of an account, the people in them and the invitations that let others in.
 * Routes for one home go through `find`, which ties the session's account to the home in the path
 * and can demand that it's the caller's own; `person` adds the member on top of that. An
 * invitation is made by an owner, by one of three routes, and is redeemed as a token or a typed
 * code, both of which end in `accept`. Refusals are thrown as `Refusal` from the helpers and
 * returned with `fail` from the routes.
 */
import { accounts, languageFor, mobileOf } from '../accounts.ts'
import { type Home, type HomeFields, homes, type Invitation } from '../homes.ts'
import { type Call, caller, FORBIDDEN, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'
import { notices } from './notices.ts'
import { pictureAddress } from './pictures.ts'
import { roomRecord } from './rooms.ts'

const HOUR = 3600_000
const NO_SUCH_ACCOUNT = 1000000

/**
 * The same refusal has a different number for the two ways in, so `accept` picks it by its `kind`:
 * 1300004 for a token, 90000042 for a typed code.
 */
const ALREADY_IN = { token: 1300004, code: 90000042 }
const OVER = { token: 1300005, code: 90000037 }
const UNKNOWN = { token: 1300005, code: 90000039 }
const HOME_GONE = { token: 1300011, code: 90000043 }

/**
 * The fields that an app may set. `fieldsOf` uses the list in both directions, for what a request
 * may write and for what a home's record shows.
 */
const FIELDS: (keyof HomeFields)[] = [
  'name',
  'address',
  'wallpaper',
  'bgColor',
  'wallsHistory',
  'latitude',
  'longitude',
]
/**
 * Drops whatever isn't in `FIELDS`: `{ name: 'A', owner: '7' }` becomes `{ name: 'A' }`, so a
 * request can't change a home's id, owner or people this way.
 */
const fieldsOf = (body: object) =>
  Object.fromEntries(Object.entries(body).filter(([name]) => (FIELDS as string[]).includes(name)))

/** A home as the app of one of its people gets it. */
function homeRecord(world: World, uid: string, home: Home) {
  const { id, owner, rooms, favorites } = home
  const sharer = accounts(world).all.get(owner)
  // `owner` is true or false here, not an id, so the same home gives different records to
  // different people. The owner's contact details are added just for the others; spreading `false`
  // or `undefined` adds nothing.
  return {
    id,
    ...fieldsOf(home),
    owner: owner === uid,
    ...(owner !== uid &&
      sharer && {
        homeNickName: sharer.nickName,
        homeUserMobile: mobileOf(sharer),
        homeUserEmail: sharer.email,
      }),
    rooms: rooms.map((room) => roomRecord(world, home, room)),
    favorites,
  }
}

function people(c: Call, world: World, home: Home) {
  return [...home.people].map(([uid, { remark }]) => {
    // Relies on everybody in a home having an account; whoever is removed from the accounts has to
    // be out of the homes as well.
    const account = accounts(world).all.get(uid)!
    return {
      id: Number(uid),
      nickname: account.nickName,
      remark,
      mobile: mobileOf(account),
      email: account.email,
      avatar: pictureAddress(c, account.avatar),
      relation: uid === home.owner ? 1 : 0,
    }
  })
}

/** Lets the account into the home that an invitation is for. */
function accept(world: World, uid: string, text: string, kind: 'token' | 'code') {
  // The checks go from the invitation to the home to the person. Somebody who already lives there
  // is told so even if the invitation has run out.
  const invitation = homes(world).invitations.find(({ code }) => code === text)
  if (!invitation) throw new Refusal(UNKNOWN[kind], '邀请不存在')
  const home = homes(world).get(invitation.homeId)
  if (!home) throw new Refusal(HOME_GONE[kind], '家庭已被删除')
  if (home.people.has(uid)) throw new Refusal(ALREADY_IN[kind], '你已加入该家庭')
  if (!holds(world, invitation)) throw new Refusal(OVER[kind], '邀请已过期')
  // Counted down after the last check, so a refused attempt doesn't use up the invitation.
  invitation.left -= 1
  return homes(world).join(home, uid, invitation.hours)
}

/**
 * Both limits must hold: one use left at least, and an end later than now. An invitation that ends
 * at this very moment is over.
 */
const holds = (world: World, { ends, left }: Invitation) => left > 0 && ends > world.now()

/** Homes, who lives in them, and how others are let in. */
export const familyHomes: Resource = (app, world) => {
  const HOMES = '/aep/app/smartHome/homes'
  // Without `need` any home that `homes.find` gives to this account will do; 'own' is passed for
  // what is up to the owner.
  const find = (c: Call, need?: 'own') => {
    const { uid } = caller(c, world())
    return { uid, home: homes(world()).find(uid, c.req.param('homeId'), need) }
  }

  app.get('/aep/app/smartHome/v2/homes', (c) => {
    const { uid } = caller(c, world())
    return ok(
      c,
      homes(world())
        .of(uid)
        .map((home) => homeRecord(world(), uid, home)),
    )
  })
  app.post(HOMES, async (c) => {
    const { uid } = caller(c, world())
    const home = homes(world()).add(uid, fieldsOf(await readBody(c)))
    return ok(c, homeRecord(world(), uid, home))
  })
  app.put(`${HOMES}/:homeId{\\d+}`, async (c) => {
    // `find` is evaluated before the body is read, so the access check comes first. The home is
    // changed in place.
    Object.assign(find(c, 'own').home, fieldsOf(await readBody(c)))
    return ok(c)
  })
  app.delete(`${HOMES}/:homeId{\\d+}`, (c) => {
    const { uid, home } = find(c, 'own')
    // Counts the homes that the caller owns, not those shared with them: with one own home and two
    // shared ones, deleting the own one is refused.
    const own = homes(world())
      .of(uid)
      .filter(({ owner }) => owner === uid)
    if (own.length === 1) return fail(c, FORBIDDEN, '至少保留一个家庭')
    homes(world()).remove(home)
    return ok(c)
  })
  app.delete(`${HOMES}/:homeId/quit`, (c) => {
    const { uid, home } = find(c)
    // The owner can't leave, since the home would then have an owner who isn't among its people.
    if (home.owner === uid) return fail(c, FORBIDDEN, '管理员不能退出家庭')
    homes(world()).leave(home, uid)
    return ok(c)
  })

  // --- People

  app.get(`${HOMES}/:homeId/members`, (c) => ok(c, people(c, world(), find(c).home)))
  // Finds a member by the id in the path, within a home that the caller has access to. `known` is
  // the entry in the home's own map, so changing it changes the home.
  const person = (c: Call, need?: 'own') => {
    const { home } = find(c, need)
    const uid = c.req.param('memberId') ?? ''
    const known = home.people.get(uid)
    if (!known) throw new Refusal(FORBIDDEN, '不是该家庭的成员')
    return { home, uid, known }
  }
  app.post(`${HOMES}/:homeId/members/:memberId/remark`, async (c) => {
    // The whole body is the remark, not an object with a field for it.
    person(c).known.remark = String(await readBody(c))
    return ok(c)
  })
  app.delete(`${HOMES}/:homeId/members/:memberId`, (c) => {
    const { home, uid } = person(c, 'own')
    if (uid === home.owner) return fail(c, FORBIDDEN, '不能移除管理员')
    homes(world()).leave(home, uid)
    return ok(c)
  })

  // --- Invitations: one behind a QR code, and one that is typed

  app.post(`${HOMES}/:homeId/token`, async (c) => {
    const { home } = find(c, 'own')
    // Two different times: `minutes` is how long the invitation can be used, while `hours` is
    // stored with it and handed to `join` when somebody accepts. The default of 60 minutes gives
    // 60 * 3600000 / 60 = 3600000 ms, one hour from now.
    const { removeTimeLimit: hours, minutes = 60, times = 1 } = await readBody(c)
    const ends = world().now() + (minutes * HOUR) / 60
    return ok(c, homes(world()).invite(home.id, { hours, ends, left: times }))
  })
  app.post(`${HOMES}/:homeId/token/check`, async (c) => {
    const { home } = find(c, 'own')
    const text = await readBody(c)
    const invitation = homes(world()).invitations.find(
      ({ code, homeId }) => code === text && homeId === home.id,
    )
    // Asked before `holds`, which would be false for a used invitation too: 'scanned' tells the
    // owner that it was taken, 'invalid' that it ran out or doesn't exist for this home.
    if (invitation?.left === 0) return ok(c, 'scanned')
    return ok(c, invitation && holds(world(), invitation) ? 'valid' : 'invalid')
  })
  app.post(`${HOMES}/member`, async (c) =>
    ok(c, accept(world(), caller(c, world()).uid, await readBody(c), 'token')),
  )

  const CODES = '/aep/tavemi/app/smart_home/homes'
  app.post(`${CODES}/member/share_code`, async (c) => {
    const { uid } = caller(c, world())
    // Typed by hand, so ' ab12 ' is looked up as 'AB12'; `accept` compares the text exactly.
    const text = String(await readBody(c))
    return ok(c, { homeId: accept(world(), uid, text.trim().toUpperCase(), 'code') })
  })
  app.post(`${CODES}/:homeId/share_code`, (c) => {
    const ends = world().now() + 72 * HOUR
    return ok(c, homes(world()).invite(find(c, 'own').home.id, { ends, left: 1 }))
  })

  app.post(`${HOMES}/sendInviteAddHomeNotice`, (c) => {
    const { uid, nickName } = caller(c, world())
    const { account = '', homeId } = c.req.query()
    const home = homes(world()).find(uid, homeId, 'own')
    // `account` may be a mail address or a phone number; the address is tried first.
    const guest = accounts(world()).byEmail(account) ?? accounts(world()).byMobile(account)
    if (!guest) return fail(c, NO_SUCH_ACCOUNT, '该账号未注册')
    // Made after the guest has been found, so that a refusal leaves no unused invitation behind.
    const code = homes(world()).invite(home.id, { ends: world().now() + 72 * HOUR, left: 1 })
    const words = {
      zh: { title: '家庭邀请', msgContent: `${nickName}邀请你加入“${home.name}”，邀请码：${code}` },
      en: {
        title: 'Home invitation',
        msgContent: `${nickName} invites you to “${home.name}”. Invitation code: ${code}`,
      },
    }
    // The notice is in the guest's language, not in that of the person who invites.
    notices(world()).add(guest.uid, {
      ...words[languageFor(guest)],
      noticeType: 4,
      handle: 1,
    })
    return ok(c)
  })
}
