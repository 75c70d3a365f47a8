import {
  ErrorCode,
  fetchProducts,
  finishTransaction,
  getPendingTransactionsIOS,
  getReceiptDataIOS,
  initConnection,
  purchaseUpdatedListener,
  requestPurchase,
  requestReceiptRefreshIOS,
  type Purchase as StorePurchase,
} from 'expo-iap'
import type { Purchase, PurchaseAnswer, Purchases } from './types'

let connection: Promise<unknown> | undefined
/** Rejects in builds without the native module; the next call tries again. */
function connect() {
  connection ??= initConnection().catch((error) => {
    connection = undefined
    throw error
  })
  return connection
}

/** iPhones return the UUID in capital letters. */
const tokenOf = (paid: StorePurchase) =>
  (('appAccountToken' in paid && paid.appAccountToken) || '').toLowerCase()

const listeners = new Set<(paid: StorePurchase) => void>()
let isListening = false
function onStorePurchase(listener: (paid: StorePurchase) => void) {
  listeners.add(listener)
  if (!isListening) {
    purchaseUpdatedListener((paid) => {
      for (const each of [...listeners]) each(paid)
    })
    isListening = true
  }
  return () => void listeners.delete(listener)
}

/**
 * Undefined while there is no receipt: iPhones write the first one some time after the purchase, or when they are asked
 * to.
 */
async function withReceipt(paid: StorePurchase): Promise<Purchase | undefined> {
  const receiptData =
    (await getReceiptDataIOS().catch(console.warn)) || (await requestReceiptRefreshIOS().catch(console.warn))
  return receiptData ? { token: tokenOf(paid), receiptData } : undefined
}

/** Tokens of the purchases that `buy` is waiting for, which `onPurchase` doesn't report. */
const inProgress = new Set<string>()

const WAITING: string[] = [ErrorCode.Pending, ErrorCode.DeferredPayment]

function refusal(error: unknown): PurchaseAnswer {
  const { code = '' } = (error ?? {}) as { code?: string }
  if (code === ErrorCode.UserCancelled) return { state: 'cancelled' }
  return { state: WAITING.includes(code) ? 'waiting' : 'failed' }
}

/** Milliseconds to wait for a purchase that is reported after the store's dialog has closed. */
const REPORT_TIME = 2000

async function buy(productId: string, token: string): Promise<PurchaseAnswer> {
  try {
    await connect()
  } catch {
    return { state: 'failed' }
  }
  inProgress.add(token)
  let stop = () => {}
  const reported = new Promise<StorePurchase>((resolve) => {
    stop = onStorePurchase((paid) => tokenOf(paid) === token && resolve(paid))
  })
  const request = async () => {
    // This doesn't finish the purchase: `finish` does it once the servers have the receipt.
    const apple = { sku: productId, appAccountToken: token }
    const answer = await requestPurchase({ request: { apple }, type: 'in-app' })
    const paid = [answer].flat().find((one) => one && tokenOf(one) === token)
    if (!paid) await new Promise((resolve) => setTimeout(resolve, REPORT_TIME))
    return paid
  }
  try {
    const paid = await Promise.race([reported, request()])
    const purchase = paid && (await withReceipt(paid))
    return purchase ? { state: 'paid', purchase } : { state: 'waiting' }
  } catch (error) {
    return refusal(error)
  } finally {
    stop()
    inProgress.delete(token)
  }
}

export const purchases: Purchases = {
  async products(identifiers) {
    await connect()
    const found = (await fetchProducts({ skus: identifiers, type: 'in-app' })) ?? []
    return found.map(({ id }) => id)
  },
  buy,
  async unfinished() {
    await connect()
    const paid = await Promise.all((await getPendingTransactionsIOS()).map(withReceipt))
    return paid.filter((purchase) => purchase !== undefined)
  },
  onPurchase: (listener) =>
    onStorePurchase((paid) => {
      if (inProgress.has(tokenOf(paid))) return
      void withReceipt(paid).then((purchase) => purchase && listener(purchase), console.warn)
    }),
  async finish(token) {
    await connect()
    const paid = (await getPendingTransactionsIOS()).find((one) => tokenOf(one) === token)
    if (paid) await finishTransaction({ purchase: paid, isConsumable: true })
  },
}
