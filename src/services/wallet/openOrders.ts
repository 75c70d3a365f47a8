import { keyValue } from '@/platform/keyValue'
import { taskQueue } from '@/platform/taskQueue'
import { SecureStore } from '../secureStore'

/**
 * An order that may have been paid, or may still be, without the server knowing. It is stored so that nobody pays for
 * it twice.
 */
export interface OpenOrder {
  orderNo: string
  /** The account that has ordered; missing in orders of older versions of the app. */
  uid?: string | null
  payType?: number
  /** Id of the package that was ordered. */
  rechargeId?: number
  /** Id of the product in the App Store. */
  productId?: string
  /** The store's receipt for the payment, which the server has yet to accept. */
  receiptData?: string
  /** Time until which somebody may still pay, or approve the purchase. */
  waitsUntil?: number
  at?: number
}

/** Whether the order was paid, or may still be. */
export const mayBePaid = ({ receiptData, waitsUntil = 0 }: OpenOrder) =>
  Boolean(receiptData) || waitsUntil > Date.now()

const KEY = 'WalletFailOrderListKey'
/**
 * Milliseconds in which buying a package again continues its former order. Orders can only be paid for half an hour.
 */
const REORDER_PERIOD = 3600_000
const KEEP_PERIOD = 30 * 24 * 3600_000

const next = taskQueue()

async function read(): Promise<OpenOrder[]> {
  const stored = await keyValue.getItem(KEY)
  if (!stored) return []
  try {
    const list = JSON.parse(stored)
    if (Array.isArray(list)) return list.filter((order) => order?.orderNo)
  } catch {}
  // The unreadable text may name paid orders: it is kept, so that the support can still read it.
  await keyValue.setItem(`${KEY}.unreadable.${Date.now()}`, stored)
  await keyValue.removeItem(KEY)
  return []
}

const change = (make: (orders: OpenOrder[]) => OpenOrder[]) =>
  next(async () => {
    const orders = make(await read()).filter(
      ({ receiptData, at = 0 }) => receiptData || at > Date.now() - KEEP_PERIOD,
    )
    if (orders.length) await keyValue.setItem(KEY, JSON.stringify(orders))
    else await keyValue.removeItem(KEY)
  })

export const openOrders = {
  /** The orders of all accounts that have used this phone. */
  all: () => next(read),

  async own() {
    const uid = await SecureStore.getItem('uid')
    return (await next(read)).filter((order) => !order.uid || order.uid === uid)
  },

  find: async (orderNo: string) => (await openOrders.own()).find((order) => order.orderNo === orderNo),

  /** The order that is continued when the user buys this package again. */
  async ofPackage(rechargeId: number, payType: number) {
    const isOpen = (order: OpenOrder) => mayBePaid(order) || (order.at ?? 0) > Date.now() - REORDER_PERIOD
    return (await openOrders.own()).find(
      (order) => order.rechargeId === rechargeId && order.payType === payType && isOpen(order),
    )
  },

  /** Adds an order, or updates the stored one. */
  async put(order: OpenOrder) {
    const uid = order.uid ?? (await SecureStore.getItem('uid'))
    await change((orders) => {
      const known = orders.find(({ orderNo }) => orderNo === order.orderNo)
      const entry = known ? { ...known, ...order } : { at: Date.now(), uid, ...order }
      return known ? orders.map((one) => (one === known ? entry : one)) : [...orders, entry]
    })
  },

  remove: (orderNo: string) => change((orders) => orders.filter((order) => order.orderNo !== orderNo)),
}
