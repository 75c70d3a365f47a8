import { randomBytes } from 'node:crypto'
import type { Appliance } from './appliances/appliance.ts'
import { appliances } from './appliances/appliances.ts'
import { registry } from './appliances/registry.ts'
import { families } from './families/index.ts'
import { Refusal } from './http.ts'
import { timeText } from './times.ts'
import type { World } from './world.ts'

const ENDED = 2000057
export const NO_SUCH_SHARE = 2000058
const ALREADY_SHARED = 2000066
export const YOURSELF = 2000069

export const LONG_TIME_TEXT = '2099-01-01 23:59:59'

export type Role = 1 | 2
const RIGHTS = { 1: 'view', 2: 'control' } as const

/** One appliance that is shared with one account. */
interface Share {
  singleDeviceShareId: number
  appliance: Appliance
  from: string
  userId: string
  roleType: Role
  expiresTime: string
  remark: string
  shareTime: string
}

/** An offer to share appliances, or to give them away: behind a link or QR code, or to a named account. */
export interface Offer {
  code: string
  from: string
  /** Only this account may take it. */
  to?: string
  appliances: Appliance[]
  roleType: Role
  expiresTime: string
  /** The offer can be accepted until then, by `numberLimit` more people. */
  endTime: string
  numberLimit: number
  /** The appliances change hands instead of being shared. */
  transfer?: boolean
}

class Shares {
  readonly offers: Offer[] = []
  private shares: Share[] = []
  private readonly world: World
  private nextId = 1

  constructor(world: World) {
    this.world = world
    for (const { mac, model, users = {} } of families.flatMap((family) => family.appliances)) {
      const appliance = appliances(world).find(model.productKey, mac)
      for (const [uid, right] of Object.entries(users)) {
        if (appliance && right !== 'owner') this.add(appliance, uid, right === 'view' ? 1 : 2, LONG_TIME_TEXT)
      }
    }
    this.watch()
  }

  /** The valid shares. Those whose time is over, and those of appliances that were given away, are ended first. */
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

  /** The appliances of an offer that can still be taken; none once the offer is over. */
  private left = ({ from, appliances: offered, numberLimit, endTime }: Offer) =>
    numberLimit < 1 || endTime < timeText(this.world.now())
      ? []
      : offered.filter(({ owner }) => owner === from)

  /** The offer behind a code that anybody may use, as long as it is valid. */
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

  /** Ends shares in time, even when nobody asks for them. */
  private watch() {
    appliances(this.world).clock.after(60_000, () => {
      this.all()
      this.watch()
    })
  }
}

export const shares = (world: World) => world.slice('shares', () => new Shares(world))
