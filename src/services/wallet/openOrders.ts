import { keyValue } from '@/platform/keyValue'
import { taskQueue } from '@/platform/taskQueue'
import { SecureStore } from '../secureStore'

/** An order that may have been paid, or may still be, without the servers knowing. Nobody pays for it twice. */
export interface OpenOrder {
  orderNo: string
  /** Whose it is; older versions of the app didn't say. */
  uid?: string | null
  payType?: number
  /** The package that it was made for. */
  rechargeId?: number
  /** What the phone's store calls it. */
  productId?: string
  /** The store has the money; the servers have yet to accept this. */
  receiptData?: string
  /** Somebody may still pay, or agree to the purchase, until then. */
  waitsUntil?: number
  at?: number
}

/** Whether somebody has paid for it, or may still do. */
export const mayBePaid = ({ receiptData, waitsUntil = 0 }: OpenOrder) =>
  Boolean(receiptData) || waitsUntil > Date.now()

const KEY = 'WalletFailOrderListKey'
/** An order ends half an hour after it was made; what is older is a wish of its own. */
const SAME_WISH = 3600_000
const KEPT_FOR = 30 * 24 * 3600_000

const next = taskQueue()

async function read(): Promise<OpenOrder[]> {
  const stored = await keyValue.getItem(KEY)
  if (!stored) return []
  try {
    const list = JSON.parse(stored)
    if (Array.isArray(list)) return list.filter((order) => order?.orderNo)
  } catch {}
  // There may be money in it: whoever helps can still read it.
  await keyValue.setItem(`${KEY}.unreadable.${Date.now()}`, stored)
  await keyValue.removeItem(KEY)
  return []
}

const change = (make: (orders: OpenOrder[]) => OpenOrder[]) =>
  next(async () => {
    const orders = make(await read()).filter(
      ({ receiptData, at = 0 }) => receiptData || at > Date.now() - KEPT_FOR,
    )
    if (orders.length) await keyValue.setItem(KEY, JSON.stringify(orders))
    else await keyValue.removeItem(KEY)
  })

export const openOrders = {
  /** Those of everybody who has used this phone. */
  all: () => next(read),

  async own() {
    const uid = await SecureStore.getItem('uid')
    return (await next(read)).filter((order) => !order.uid || order.uid === uid)
  },

  find: async (orderNo: string) => (await openOrders.own()).find((order) => order.orderNo === orderNo),

  /** What the next wish for this package is about. */
  async ofPackage(rechargeId: number, payType: number) {
    const isOpen = (order: OpenOrder) => mayBePaid(order) || (order.at ?? 0) > Date.now() - SAME_WISH
    return (await openOrders.own()).find(
      (order) => order.rechargeId === rechargeId && order.payType === payType && isOpen(order),
    )
  },

  /** Adds it, or adds to what is known of it. */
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
