import { digests } from '@/platform/digest'
import { purchases } from '@/platform/purchases'
import type { Purchase } from '@/platform/purchases/types'
import { isRefusal } from '../request/result'
import { getChargeRecord, isPaid, orderCash } from '../rest/wallet'
import { SecureStore } from '../secureStore'
import { mayBePaid, type OpenOrder, openOrders } from './openOrders'

/** Milliseconds in which somebody else, such as a parent, can approve a purchase. */
const APPROVAL_PERIOD = 24 * 3600_000
const FIRST_REFUSAL_CODE = 4

export async function getProductList(identifiers: string[]) {
  try {
    return { success: true, data: await purchases.products(identifiers) }
  } catch (err) {
    return { success: false, err }
  }
}

/**
 * The token of an order's purchase in the store. It is always the same for an order, so that its purchase is found
 * again.
 */
function tokenOf({ uid, orderNo }: OpenOrder) {
  const parts = digests.md5(`${uid} ${orderNo}`).match(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/) ?? []
  return parts.slice(1).join('-')
}

async function sendReceipt(orderNo: string, receiptData: string) {
  const answer = await orderCash({ orderNo, receiptData })
  const code = answer.data?.code
  const isAccepted = answer.success && Boolean(code) && Number.parseInt(code, 10) < FIRST_REFUSAL_CODE
  const result = { ...answer, success: isAccepted }
  if (!isRefusal(result)) return result
  // The support may have credited the order by hand.
  return { ...result, success: await isPaid(orderNo) }
}

/**
 * Sends a receipt to the server. It is stored first, and removed once the server has accepted it. The receipt of
 * another account waits until that one is logged in again.
 */
async function redeem(order: OpenOrder, receiptData: string) {
  await openOrders.put({ ...order, receiptData }).catch(console.warn)
  if (order.uid && order.uid !== (await SecureStore.getItem('uid'))) return { success: false }
  const answer = await sendReceipt(order.orderNo, receiptData)
  if (answer.success) {
    await openOrders.remove(order.orderNo).catch(console.warn)
    await purchases.finish(tokenOf(order)).catch(console.warn)
  }
  return answer
}

/** The receipt of an order that was paid in the store before, even if the app ended before the store's answer. */
async function earlierReceipt(order: OpenOrder) {
  if (order.receiptData) return order.receiptData
  const token = tokenOf(order)
  const unfinished = await purchases.unfinished().catch(() => [])
  return unfinished.find((purchase) => purchase.token === token)?.receiptData
}

/** Whether the store was paid for the order, or may still be. */
export const isBegun = async (order: OpenOrder) => mayBePaid(order) || Boolean(await earlierReceipt(order))

/** Buys the product of an order. If that was done before, it only sends the receipt again. */
export async function pay({ productId, orderNo }: { productId: string; orderNo: string }) {
  const known = await openOrders.find(orderNo)
  const order: OpenOrder = { uid: await SecureStore.getItem('uid'), ...known, orderNo, productId }
  const receipt = await earlierReceipt(order)
  if (receipt) return { ...(await redeem(order, receipt)), isExist: true }
  if (mayBePaid(order)) return { success: false, isCancel: false }

  // Stored before the purchase, so that an answer of the store that comes late, or in a later run of the app, finds its
  // order.
  await openOrders.put(order)
  const answer = await purchases.buy(productId, tokenOf(order))
  if (answer.state === 'paid') return redeem(order, answer.purchase.receiptData)
  if (answer.state === 'waiting') await openOrders.put({ ...order, waitsUntil: Date.now() + APPROVAL_PERIOD })
  return { success: false, isCancel: answer.state === 'cancelled' }
}

/**
 * Credits an order in the background. It stays stored, so that somebody who buys the same package again is told that it
 * was paid.
 */
async function settle(order: OpenOrder, receiptData: string) {
  const { success } = await redeem(order, receiptData)
  if (success && order.rechargeId) {
    await openOrders.put({ ...order, receiptData: undefined, waitsUntil: undefined }).catch(console.warn)
  }
  return success
}

const MOST_PAGES = 5

/** The order of a purchase. If this phone doesn't know it, such as after a new installation, the server is asked. */
async function orderOf(token: string): Promise<OpenOrder | undefined> {
  const known = (await openOrders.all()).find((one) => tokenOf(one) === token)
  if (known || !token) return known
  const uid = await SecureStore.getItem('uid')
  for (let page = 1; page <= MOST_PAGES; page += 1) {
    const { data } = await getChargeRecord(page)
    const orders = data?.records ?? []
    const found = orders.find(({ orderNo }) => tokenOf({ uid, orderNo }) === token)
    if (found) return { uid, orderNo: found.orderNo }
    if (!orders.length) return undefined
  }
}

/** Credits a purchase that was paid outside `pay`. */
async function handleTransaction({ token, receiptData }: Purchase) {
  const order = await orderOf(token)
  return order ? settle(order, receiptData) : false
}

async function retryFailedReceipts() {
  let isCredited = false
  for (const order of await openOrders.own()) {
    if (order.receiptData && (await settle(order, order.receiptData))) isCredited = true
  }
  return isCredited
}

let isListening = false

/**
 * Call after a log-in: credits what was paid and not credited yet, now and whenever the store reports such a purchase.
 */
export async function init(onCredited: () => unknown) {
  if (!isListening) {
    isListening = true
    purchases.onPurchase(async (purchase) => {
      if (await handleTransaction(purchase)) onCredited()
    })
  }
  let isCredited = await retryFailedReceipts()
  for (const purchase of await purchases.unfinished()) {
    if (await handleTransaction(purchase)) isCredited = true
  }
  if (isCredited) onCredited()
}
