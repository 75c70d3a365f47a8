import { digests } from '@/platform/digest'
import { purchases } from '@/platform/purchases'
import type { Purchase } from '@/platform/purchases/types'
import { isRefusal } from '../request/result'
import { getChargeRecord, isPaid, orderCash } from '../rest/wallet'
import { SecureStore } from '../secureStore'
import { mayBePaid, type OpenOrder, openOrders } from './openOrders'

/** A request to buy that somebody else has to agree to lapses after a day. */
const LONGEST_CONSENT = 24 * 3600_000
const FIRST_REFUSED = 4

export async function getProductList(identifiers: string[]) {
  try {
    return { success: true, data: await purchases.products(identifiers) }
  } catch (err) {
    return { success: false, err }
  }
}

/** By which the store knows an order, always the same: what was paid for it is found again. */
function tokenOf({ uid, orderNo }: OpenOrder) {
  const parts = digests.md5(`${uid} ${orderNo}`).match(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/) ?? []
  return parts.slice(1).join('-')
}

async function sendReceipt(orderNo: string, receiptData: string) {
  const answer = await orderCash({ orderNo, receiptData })
  const code = answer.data?.code
  const isTaken = answer.success && Boolean(code) && Number.parseInt(code, 10) < FIRST_REFUSED
  const result = { ...answer, success: isTaken }
  if (!isRefusal(result)) return result
  // Whoever was asked for help may have credited it by hand.
  const success = await isPaid(orderNo)
  return { ...result, success, isRefused: !success }
}

/** Stored first, and forgotten only when the servers have taken it. Another account's waits until that one is back. */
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

/** The receipt, when the store was paid for this order already, even if the app ended before it heard of that. */
async function paidBefore(order: OpenOrder) {
  if (order.receiptData) return order.receiptData
  const token = tokenOf(order)
  const unfinished = await purchases.unfinished().catch(() => [])
  return unfinished.find((purchase) => purchase.token === token)?.receiptData
}

/** Whether the store was paid for the order, or may still be. */
export const isBegun = async (order: OpenOrder) => mayBePaid(order) || Boolean(await paidBefore(order))

/** Buys the product for the order, unless that was done already: then the servers are told again. Never rejects. */
export async function pay({ productId, orderNo }: { productId: string; orderNo: string }) {
  const known = await openOrders.find(orderNo)
  const order: OpenOrder = { uid: await SecureStore.getItem('uid'), ...known, orderNo, productId }
  const receipt = await paidBefore(order)
  if (receipt) return { ...(await redeem(order, receipt)), isExist: true }
  if (mayBePaid(order)) return { success: false, isCancel: false }

  // Whatever the store says later, and to whichever run of the app, belongs to this order.
  await openOrders.put(order)
  const answer = await purchases.buy(productId, tokenOf(order))
  if (answer.state === 'paid') return redeem(order, answer.purchase.receiptData)
  if (answer.state === 'waiting') await openOrders.put({ ...order, waitsUntil: Date.now() + LONGEST_CONSENT })
  return { success: false, isCancel: answer.state === 'cancelled' }
}

/** Nobody saw it being credited: who wishes for the same once more hears of it instead of paying twice. */
async function settle(order: OpenOrder, receiptData: string) {
  const { success } = await redeem(order, receiptData)
  if (success && order.rechargeId) {
    await openOrders.put({ ...order, receiptData: undefined, waitsUntil: undefined }).catch(console.warn)
  }
  return success
}

const PAGES_BACK = 5

/** The order that was paid for. A phone that was set up anew knows of none, but the servers do. */
async function orderOf(token: string): Promise<OpenOrder | undefined> {
  const known = (await openOrders.all()).find((one) => tokenOf(one) === token)
  if (known || !token) return known
  const uid = await SecureStore.getItem('uid')
  for (let page = 1; page <= PAGES_BACK; page += 1) {
    const { data } = await getChargeRecord(page)
    const orders = data?.records ?? []
    const found = orders.find(({ orderNo }) => tokenOf({ uid, orderNo }) === token)
    if (found) return { uid, orderNo: found.orderNo }
    if (!orders.length) return undefined
  }
}

/** Something was paid outside `pay`. */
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

/** Once somebody is logged in: what was paid and not credited yet. */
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
