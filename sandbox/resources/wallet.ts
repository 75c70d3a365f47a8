/*
 * Answers the app's calls about coins: balance, prices, packages, orders, trades and two ways to
 * pay. Orders and balances live in `wallets`; what is kept here are the proofs of payment. For
 * WeChat, `pre_pay` issues a payment id and notes its order, without crediting anything. For the
 * App Store, `cash_payment` matches a receipt already on record with an order, redeems the order
 * and then marks the receipt as used.
 */
import { randomBytes } from 'node:crypto'
import { type Call, caller, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import { orderFields, PAY_TYPES, PRICES, packages, tradeFields, wallets } from '../wallets.ts'
import type { World } from '../world.ts'
import { page } from './deviceLogs.ts'

const GONE = 1700001
const CLOSED = 1700002
/** The servers' answers to a receipt of the App Store. */
const CREDITED = 1
const KNOWN = 2
const REFUSED = 4
/** Seconds that a phone waits for WeChat's answer. */
const WECHAT_TIMEOUT = 20

/** Payment ids of WeChat and receipts of the App Store, with the order or product that each stands for. */
export const paymentProofs = (world: World) =>
  world.slice('paymentProofs', () => ({
    prePays: new Map<string, string>(),
    receipts: new Map<string, { productId: string; orderNo?: string }>(),
  }))

/** Coins, which pay for text messages and calls: prices, packages, orders and what was spent. */
export const wallet: Resource = (app, world) => {
  const PATH = '/aep/app/wallet'
  // An order of somebody else gives the same answer as one that does not exist, so a caller cannot
  // tell the two apart.
  const own = (c: Call, orderNo: unknown) => {
    const { uid } = caller(c, world())
    const order = wallets(world()).find(String(orderNo))
    if (order?.uid !== uid) throw new Refusal(GONE, '订单不存在')
    return order
  }

  app.get(PATH, (c) => ok(c, { quenmarCoin: wallets(world()).balance(caller(c, world()).uid) }))
  app.get(`${PATH}/fee`, (c) => {
    caller(c, world())
    return ok(c, PRICES)
  })
  app.get(`${PATH}/mode`, (c) => {
    caller(c, world())
    return ok(c, packages[Number(c.req.query('availableChannel'))] ?? [])
  })

  app.post(`${PATH}/order`, async (c) => {
    const { uid } = caller(c, world())
    const { payType, rechargeId } = await readBody(c)
    // Searches the packages of all channels together. The id is compared without conversion, so
    // its type has to match too.
    const chosen = Object.values(packages)
      .flat()
      .find(({ id }) => id === rechargeId)
    if (!chosen || !(payType in PAY_TYPES)) return fail(c, GONE, '充值套餐不存在')
    return ok(c, orderFields(wallets(world()).order(uid, PAY_TYPES[payType], chosen)))
  })
  app.get(`${PATH}/order/:orderNo`, (c) => {
    const order = own(c, c.req.param('orderNo'))
    return ok(c, { ...orderFields(order), tradeVO: order.tradeNo ? { tradeNo: order.tradeNo } : null })
  })
  app.post(`${PATH}/order/cancel/:orderNo`, (c) =>
    wallets(world()).cancel(own(c, c.req.param('orderNo'))) ? ok(c) : fail(c, CLOSED, '订单已结束'),
  )
  app.post(`${PATH}/order/page`, async (c) => {
    const { uid } = caller(c, world())
    return ok(c, page(wallets(world()).ordersOf(uid).map(orderFields), await readBody(c)))
  })
  app.post(`${PATH}/trade/page`, async (c) => {
    const { uid } = caller(c, world())
    // `query` holds the filter for the trades; the remaining fields go to `page`.
    const { query, ...wanted } = await readBody(c)
    const trades = wallets(world()).tradesOf(uid, query.startTime, query.endTime, query.sno)
    return ok(c, page(trades.map(tradeFields), wanted))
  })

  app.post(`${PATH}/pre_pay`, async (c) => {
    // The body is the order number itself, not an object with a field for it.
    const order = own(c, await readBody(c))
    if (!wallets(world()).isPayable(order)) return fail(c, CLOSED, '订单已结束')
    const prepayid = `wx${randomBytes(16).toString('hex')}`
    // Lets a payment id be traced back to its order. Each call adds a new id, and earlier ones for
    // the same order stay in the map.
    paymentProofs(world()).prePays.set(prepayid, order.orderNo)
    return ok(c, {
      partnerid: '1900000109',
      prepayid,
      noncestr: randomBytes(16).toString('hex'),
      timestamp: String(world().seconds()),
      package: 'Sign=WXPay',
      paySign: randomBytes(16).toString('hex'),
      timeout: WECHAT_TIMEOUT,
    })
  })

  app.post(`${PATH}/order/cash_payment`, async (c) => {
    const { orderNo, receiptData } = await readBody(c)
    const order = own(c, orderNo)
    const receipt = paymentProofs(world()).receipts.get(receiptData)
    // Has to come before the next test, which a used receipt fails. A phone that sends the same
    // receipt twice for one order thus hears 2, already known, instead of 4, refused.
    if (receipt?.orderNo === order.orderNo) return ok(c, { code: KNOWN })
    // The receipt must be on record, not yet used for another order, and for the product that this
    // order is about.
    const isDue = receipt && !receipt.orderNo && receipt.productId === order.chargeModeAdditionalData
    // `redeem` is not even tried when the receipt does not fit, so a wrong receipt leaves the
    // order untouched.
    if (!isDue || !wallets(world()).redeem(order)) return ok(c, { code: REFUSED })
    // Set only after `redeem` has succeeded: a refused order does not use up the receipt. This
    // changes the stored object, which is what the checks above see next time.
    receipt.orderNo = order.orderNo
    return ok(c, { code: CREDITED })
  })
}
