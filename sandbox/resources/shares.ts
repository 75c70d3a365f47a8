import { randomBytes } from 'node:crypto'
import dayjs from 'dayjs'
import { accounts, languageFor, mobileOf } from '../accounts.ts'
import type { Appliance } from '../appliances/appliance.ts'
import { appliances } from '../appliances/appliances.ts'
import { registry } from '../appliances/registry.ts'
import { families } from '../families/index.ts'
import { type Call, caller, FORBIDDEN, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'
import { notices } from './notices.ts'
import { pictureAddress } from './pictures.ts'

const NO_SUCH_ACCOUNT = 1000000
const ENDED = 2000057
const NO_SUCH_SHARE = 2000058
const ALREADY_SHARED = 2000066
const YOURSELF = 2000069
const BAD_NUMBER = 400

export const NO_END = '2099-01-01 23:59:59'
const timeText = (time: number) => dayjs(time).format('YYYY-MM-DD HH:mm:ss')

type Role = 1 | 2
const RIGHTS = { 1: 'view', 2: 'control' } as const

/** One appliance in the hands of one more account. */
export interface Share {
  singleDeviceShareId: number
  appliance: Appliance
  from: string
  userId: string
  roleType: Role
  expiresTime: string
  remark: string
  shareTime: string
}

/** What a link or a QR code stands for, or an offer to a named account. */
export interface Offer {
  code: string
  from: string
  /** Only this account may take it. */
  to?: string
  appliances: Appliance[]
  roleType: Role
  expiresTime: string
  /** Until when and by how many it can still be taken. */
  endTime: string
  numberLimit: number
  /** The appliances change hands instead of being shared. */
  transfer?: boolean
}

export class Shares {
  readonly offers: Offer[] = []
  private shares: Share[] = []
  private readonly world: World
  private nextId = 1

  constructor(world: World) {
    this.world = world
    for (const { mac, model, users = {} } of families.flatMap((family) => family.appliances)) {
      const appliance = appliances(world).find(model.productKey, mac)
      for (const [uid, right] of Object.entries(users)) {
        if (appliance && right !== 'owner') this.add(appliance, uid, right === 'view' ? 1 : 2, NO_END)
      }
    }
    this.watch()
  }

  /** The shares that hold; those whose time is over, and those of appliances that were given away, end here. */
  all() {
    const now = timeText(this.world.now())
    for (const { appliance, userId, from, expiresTime } of this.shares) {
      const over = expiresTime < now && appliance.owner === from && appliance.users.has(userId)
      if (over) this.revoke(appliance, userId)
    }
    this.shares = this.shares.filter(
      ({ appliance, userId, from }) => appliance.owner === from && appliance.users.has(userId),
    )
    return this.shares
  }

  offer(fields: Omit<Offer, 'code'>) {
    const offer = { code: randomBytes(8).toString('hex'), ...fields }
    this.offers.push(offer)
    return offer
  }

  /** What of an offer can still be taken. */
  private left = ({ from, appliances: offered, numberLimit, endTime }: Offer) =>
    numberLimit < 1 || endTime < timeText(this.world.now())
      ? []
      : offered.filter(({ owner }) => owner === from)

  /** The offer to whoever has the code, as long as it holds. */
  open = (code: string) =>
    this.offers.find((offer) => offer.code === code && !offer.to && this.left(offer).length)

  /** Offers to named accounts that nobody has taken yet. */
  waiting = () => this.offers.filter((offer) => offer.to && this.left(offer).length)

  take(uid: string, code: string) {
    const offer = this.offers.find((entry) => entry.code === code && (!entry.to || entry.to === uid))
    if (!offer) throw new Refusal(NO_SUCH_SHARE, '分享不存在')
    if (offer.from === uid) throw new Refusal(YOURSELF, '不能分享给自己')
    const given = this.left(offer)
    if (!given.length) throw new Refusal(ENDED, '分享已失效')
    const fresh = given.filter(({ users }) => !users.has(uid))
    if (!fresh.length && !offer.transfer) throw new Refusal(ALREADY_SHARED, '你已拥有该设备')
    offer.numberLimit -= 1
    for (const appliance of offer.transfer ? given : fresh) {
      if (offer.transfer) {
        this.revoke(appliance, offer.from)
        appliances(this.world).grant(appliance, uid, 'owner')
      } else {
        this.add(appliance, uid, offer.roleType, offer.expiresTime)
      }
    }
  }

  change(share: Share, roleType: Role, expiresTime: string, remark: string) {
    Object.assign(share, { roleType, expiresTime, remark })
    appliances(this.world).grant(share.appliance, share.userId, RIGHTS[roleType])
  }

  revoke(appliance: Appliance, uid: string) {
    appliances(this.world).revoke(appliance, uid)
    registry(this.world).tidy(appliance)
  }

  private add(appliance: Appliance, userId: string, roleType: Role, expiresTime: string) {
    this.shares.push({
      singleDeviceShareId: this.nextId++,
      appliance,
      from: appliance.owner ?? '',
      userId,
      roleType,
      expiresTime,
      remark: '',
      shareTime: timeText(this.world.now()),
    })
    appliances(this.world).grant(appliance, userId, RIGHTS[roleType])
  }

  /** A share ends in time although nobody asks. */
  private watch() {
    appliances(this.world).clock.after(60_000, () => {
      this.all()
      this.watch()
    })
  }
}

export const shares = (world: World) => world.slice('shares', () => new Shares(world))

const role = (value: unknown): Role => (Number(value) === 1 ? 1 : 2)

const people = (value: unknown) => {
  const number = Number(value)
  if (!Number.isInteger(number) || number < 1) throw new Refusal(BAD_NUMBER, '分享人数不正确')
  return number
}

const person = (c: Call, world: World, uid: string) => {
  const account = accounts(world).all.get(uid)!
  const { nickName, email, avatar } = account
  return { nickname: nickName, mobile: mobileOf(account), email, avatar: pictureAddress(c, avatar) }
}

function wordsOfOffer(from: string, offered: Appliance[], transfer: boolean) {
  const zh = offered.map(({ model }) => model.name.zh).join('、')
  const en = offered.map(({ model }) => model.name.en).join(', ')
  return transfer
    ? {
        zh: { title: '设备转移', msgContent: `${from}把${zh}转移给你` },
        en: { title: 'An appliance for you', msgContent: `${from} hands over to you: ${en}` },
      }
    : {
        zh: { title: '设备分享', msgContent: `${from}和你分享${zh}` },
        en: { title: 'Shared with you', msgContent: `${from} shares with you: ${en}` },
      }
}

/** Single appliances shared with other accounts, under roles and for a time. */
export const deviceShares: Resource = (app, world) => {
  // A share that is over must not open anything any more, whatever is asked for.
  app.use('/aep/*', async (_c, next) => {
    shares(world()).all()
    await next()
  })

  /** The caller's own appliances among those named; naming a foreign one ends the call. */
  const own = (uid: string, list: { mac: string; productKey: string }[]) =>
    list.map(({ mac, productKey }) => {
      const appliance = appliances(world()).find(productKey, mac)
      if (!appliance || appliance.owner !== uid) throw new Refusal(FORBIDDEN, '不是你的设备')
      return appliance
    })

  const identity = ({ mac, productKey, sno }: Appliance) => ({ mac, productKey, sno })

  const given = (uid: string) => {
    const mine = shares(world())
      .all()
      .filter(({ from }) => from === uid)
    return [...new Set(mine.map(({ appliance }) => appliance))].map((appliance) => {
      const people = mine.filter((share) => share.appliance === appliance)
      return { ...identity(appliance), count: people.length, ctime: people[0].shareTime }
    })
  }
  const received = (uid: string) =>
    shares(world())
      .all()
      .filter(({ userId }) => userId === uid)
      .map(({ appliance, from, roleType, shareTime, expiresTime, singleDeviceShareId }) => ({
        ...identity(appliance),
        deviceName:
          registry(world()).place(uid, appliance).name || registry(world()).place(from, appliance).name,
        roleType,
        ctime: shareTime,
        expiresTime,
        singleDeviceShareId,
      }))

  app.get('/aep/app/smartHome/homes/deviceListSingle', (c) => ok(c, given(caller(c, world()).uid)))
  app.get('/aep/app/smartHome/homes/shareDeviceListV2', (c) => ok(c, received(caller(c, world()).uid)))
  app.get('/aep/app/smart_home/homes/shareDeviceList', (c) => {
    const { uid } = caller(c, world())
    return ok(c, c.req.query('type') === '1' ? given(uid) : received(uid))
  })

  /** An owner sees whom the appliance is shared with, the others who shared it. */
  app.get('/aep/app/smart_home/homes/singleDeviceShareUserList', (c) => {
    const { uid } = caller(c, world())
    const all = shares(world()).all()
    const appliance = appliances(world()).find(c.req.query('productKey') ?? '', c.req.query('mac') ?? '')
    const people = all.filter(
      (share) => share.appliance === appliance && [share.from, share.userId].includes(uid),
    )
    return ok(
      c,
      people.map(({ appliance: _appliance, from, ...share }) => {
        const other = from === uid ? share.userId : from
        return { ...share, userId: other, ...person(c, world(), other) }
      }),
    )
  })

  app.post('/aep/app/smart_home/homes/updateSingleDeviceInfo', async (c) => {
    const { uid } = caller(c, world())
    const { singleDeviceShareId, roleType, expiresTime, remark } = await readBody(c)
    const share = shares(world())
      .all()
      .find((entry) => entry.singleDeviceShareId === singleDeviceShareId && entry.from === uid)
    if (!share) throw new Refusal(FORBIDDEN, '不是你的分享')
    shares(world()).change(share, role(roleType), expiresTime, remark)
    return ok(c)
  })

  // --- Ending

  app.post('/aep/app/smart_home/homes/deviceStopUserShare', async (c) => {
    const { uid } = caller(c, world())
    const { userIds, ...device } = await readBody(c)
    const [appliance] = own(uid, [device])
    for (const user of userIds.map(String)) if (user !== uid) shares(world()).revoke(appliance, user)
    return ok(c)
  })
  app.post('/aep/app/smart_home/homes/deviceStopShare', async (c) => {
    const { uid } = caller(c, world())
    for (const appliance of own(uid, await readBody(c))) {
      for (const user of [...appliance.users.keys()])
        if (user !== uid) shares(world()).revoke(appliance, user)
    }
    return ok(c)
  })
  app.post('/aep/app/smart_home/homes/userEndDeviceShare', async (c) => {
    const { uid } = caller(c, world())
    for (const { mac, productKey } of await readBody(c)) {
      const appliance = appliances(world()).find(productKey, mac)
      if (appliance?.users.has(uid) && appliance.owner !== uid) shares(world()).revoke(appliance, uid)
    }
    return ok(c)
  })

  // --- Codes

  app.post('/aep/app/smart_home/homes/addSingleDeviceShareLog', async (c) => {
    const { uid } = caller(c, world())
    const { shareDevices, deviceRoleType, deviceExpiredTime, endTime, numberLimit } = await readBody(c)
    const { code } = shares(world()).offer({
      from: uid,
      appliances: own(uid, shareDevices),
      roleType: role(deviceRoleType),
      expiresTime: deviceExpiredTime || NO_END,
      endTime,
      numberLimit: people(numberLimit),
    })
    return ok(c, code)
  })

  const ownOffer = (uid: string, code: string) => {
    const offer = shares(world()).offers.find((entry) => entry.code === code && entry.from === uid)
    if (!offer) throw new Refusal(NO_SUCH_SHARE, '分享不存在')
    return offer
  }
  app.post('/aep/app/smart_home/homes/updateSingleDeviceLog', async (c) => {
    const { uid } = caller(c, world())
    const { code, limitNumber, expireTime } = await readBody(c)
    Object.assign(ownOffer(uid, code), { numberLimit: people(limitNumber), endTime: expireTime })
    return ok(c)
  })
  app.get('/aep/app/smart_home/homes/singleDeviceLogDetails/:code', (c) => {
    const offer = ownOffer(caller(c, world()).uid, c.req.param('code'))
    const { code, roleType, expiresTime, endTime, numberLimit } = offer
    return ok(c, {
      code,
      roleType,
      expiresTime,
      endTime,
      numberLimit,
      devices: offer.appliances.map(identity),
    })
  })
  app.post('/aep/app/smartHome/homes/singleDeviceShareV2/:code', (c) => {
    shares(world()).take(caller(c, world()).uid, c.req.param('code'))
    return ok(c)
  })

  // --- Offers to a named account

  const offerTo = async (c: Call, transfer: boolean) => {
    const { uid, nickName } = caller(c, world())
    const { account = '', deviceRoleType, deviceExpiredTime } = c.req.query()
    const to = accounts(world()).byEmail(account) ?? accounts(world()).byMobile(account)
    if (!to) throw new Refusal(NO_SUCH_ACCOUNT, '该账号未注册')
    if (to.uid === uid) throw new Refusal(YOURSELF, '不能分享给自己')
    const offered = own(uid, await readBody(c))
    const { code } = shares(world()).offer({
      from: uid,
      to: to.uid,
      appliances: offered,
      roleType: role(deviceRoleType),
      expiresTime: deviceExpiredTime || NO_END,
      endTime: NO_END,
      numberLimit: 1,
      transfer,
    })
    notices(world()).add(to.uid, {
      ...wordsOfOffer(nickName, offered, transfer)[languageFor(to)],
      noticeType: transfer ? 5 : 4,
      handle: 1,
      extData: JSON.stringify({ code }),
    })
    return ok(c)
  }
  app.post('/aep/app/smartHome/homes/sendSingleDeviceShareNotice', (c) => offerTo(c, false))
  app.post('/aep/app/smartHome/homes/sendTransferNotice', (c) => offerTo(c, true))

  const accept = async (c: Call) => {
    const { uid } = caller(c, world())
    shares(world()).take(uid, (await readBody(c)).code)
    return ok(c)
  }
  app.post('/aep/app/smartHome/homes/acceptSingleDevice', accept)
  app.post('/aep/app/smartHome/homes/acceptSingleDeviceTransfer', accept)
}
