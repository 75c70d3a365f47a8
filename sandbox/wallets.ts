import dayjs from 'dayjs'
import type { Account } from './accounts.ts'
import { families } from './families/index.ts'
import { timeText } from './times.ts'
import type { World } from './world.ts'

/** Coins that everybody begins with. */
const GIFT = 20
/** Coins for a text message (1) and for a call (2). */
export const PRICES = { 1: 1, 2: 3 }
/** Milliseconds for which an order can be paid. */
const PAYABLE_FOR = 1800_000

const ANDROID = 1
const IPHONE = 2

interface Package {
  id: number
  money: number
  quenmarCoin: number
  /** Id of the product in the App Store. */
  additionalData?: string
}

const SIZES = [
  { money: 6, quenmarCoin: 60 },
  { money: 12, quenmarCoin: 120 },
  { money: 30, quenmarCoin: 310 },
  { money: 68, quenmarCoin: 720 },
  { money: 128, quenmarCoin: 1380 },
]
/** Id of a package's product in the App Store, which has none for the largest package yet. */
const product = (coins: number) => `com.tavemi.app2.coins.${coins}`
export const productsInStore = SIZES.slice(0, -1).map(({ quenmarCoin }) => product(quenmarCoin))

export const packages: Record<number, Package[]> = {
  [ANDROID]: SIZES.map((size, at) => ({ id: 11 + at, ...size })),
  [IPHONE]: SIZES.map((size, at) => ({ id: 21 + at, ...size, additionalData: product(size.quenmarCoin) })),
}

/** Numbers of the ways to pay, by the names that phones send. */
export const PAY_TYPES: Record<string, number> = { WX_APP: 2, APPLE_IAP: 10 }

const PAYABLE = 2
const PAID = 4
const CANCELLED = -1

interface Order {
  orderNo: string
  uid: string
  payType: number
  fee: number
  payMoney: number
  status: number
  at: number
  paidAt?: number
  /** When the payment will be confirmed, in milliseconds; set once somebody has paid. */
  dueAt?: number
  tradeNo?: string
  chargeModeAdditionalData?: string
}

interface Trade {
  orderNo: string
  uid: string
  /** 2 a text message, 3 a call. */
  tradeType: 2 | 3
  consumer: string
  payMoney: number
  at: number
  username: string
  tradeNo: string
  sno?: string
}

type Payer = Pick<Account, 'uid' | 'phone'>

const newestFirst = (a: { at: number }, b: { at: number }) => b.at - a.at

interface PaidAlarm {
  isCall?: boolean
  /** The number that was called or written to. */
  consumer: string
  /** Serial number of the appliance that it was about. */
  sno?: string
}

/** Everybody's coins: what they bought and what they spent on messages and calls. */
class Wallets {
  private readonly world: World
  private readonly coins = new Map<string, number>()
  private readonly orders: Order[] = []
  private readonly trades: Trade[] = []
  private count = 0

  constructor(world: World) {
    this.world = world
    for (const { alarmMessages, people } of families) {
      for (const { to, from, hoursAgo, ...spent } of alarmMessages) {
        const account = people.find(({ uid }) => uid === to)!
        this.note(account, { ...spent, sno: `SN${from}` }, world.now() - hoursAgo * 3600_000)
      }
    }
  }

  private number(time = this.world.now()) {
    this.count += 1
    return `${dayjs(time).format('YYYYMMDDHHmmss')}${String(this.count).padStart(6, '0')}`
  }

  balance(uid: string) {
    this.settle()
    return this.coins.get(uid) ?? GIFT
  }

  /** Whether bought coins are left: they are spent before the gift. */
  hasBought = (uid: string) => this.balance(uid) > GIFT

  order(uid: string, payType: number, { money, quenmarCoin, additionalData }: Package) {
    const order: Order = {
      orderNo: this.number(),
      uid,
      payType,
      fee: quenmarCoin,
      payMoney: money,
      status: PAYABLE,
      at: this.world.now(),
      chargeModeAdditionalData: additionalData,
    }
    this.orders.push(order)
    return order
  }

  /** Brings the status of all orders up to date. */
  private settle() {
    const now = this.world.now()
    for (const order of this.orders) {
      if (order.status !== PAYABLE) continue
      if (order.dueAt && order.dueAt <= now) this.credit(order, order.dueAt)
      else if (!order.dueAt && order.at + PAYABLE_FOR <= now) order.status = CANCELLED
    }
  }

  private credit(order: Order, time: number) {
    Object.assign(order, { status: PAID, paidAt: time, tradeNo: `T${this.number(time)}` })
    this.coins.set(order.uid, (this.coins.get(order.uid) ?? GIFT) + order.fee)
  }

  ordersOf(uid: string) {
    this.settle()
    return this.orders.filter((order) => order.uid === uid).sort(newestFirst)
  }

  find(orderNo: string) {
    this.settle()
    return this.orders.find((order) => order.orderNo === orderNo)
  }

  isPayable = (order: Order) => order.status === PAYABLE && !order.dueAt

  /** Pays an order; false if that isn't possible any more. The coins are credited when the payment is confirmed. */
  pay(order: Order, after = 0) {
    this.settle()
    if (!this.isPayable(order)) return false
    order.dueAt = this.world.now() + after
    return true
  }

  /** Credits an order that was paid in the App Store, even a cancelled one; false if it is credited already. */
  redeem(order: Order) {
    this.settle()
    if (order.status === PAID) return false
    this.credit(order, this.world.now())
    return true
  }

  cancel(order: Order) {
    this.settle()
    if (!this.isPayable(order)) return false
    order.status = CANCELLED
    return true
  }

  /** Pays for a message or a call; false when the coins don't suffice. */
  spend(account: Payer, alarm: PaidAlarm) {
    const left = this.balance(account.uid) - PRICES[alarm.isCall ? 2 : 1]
    if (left < 0) return false
    this.coins.set(account.uid, left)
    this.note(account, alarm, this.world.now())
    return true
  }

  private note({ uid, phone }: Payer, { isCall, consumer, sno }: PaidAlarm, at: number) {
    this.trades.push({
      uid,
      consumer,
      sno,
      at,
      orderNo: this.number(at),
      tradeNo: `T${this.number(at)}`,
      tradeType: isCall ? 3 : 2,
      payMoney: PRICES[isCall ? 2 : 1],
      username: phone,
    })
  }

  tradesOf(uid: string, from: string, to: string, sno?: string) {
    return this.trades
      .filter((trade) => trade.uid === uid && (!sno || trade.sno === sno))
      .filter(({ at }) => timeText(at) >= from && timeText(at) <= to)
      .sort(newestFirst)
  }
}

export const wallets = (world: World) => world.slice('wallets', () => new Wallets(world))

/** An order as phones receive it. */
export const orderFields = ({
  uid: _uid,
  at,
  paidAt,
  dueAt: _dueAt,
  tradeNo: _tradeNo,
  ...order
}: Order) => ({
  ...order,
  ctime: timeText(at),
  payTime: paidAt && timeText(paidAt),
})
export const tradeFields = ({ uid: _uid, at, ...trade }: Trade) => ({ ...trade, ctime: timeText(at) })
