import {
  ErrorCode,
  fetchProducts,
  finishTransaction,
  getPendingTransactionsIOS,
  getReceiptDataIOS,
  initConnection,
  type Purchase as Paid,
  purchaseUpdatedListener,
  requestPurchase,
} from 'expo-iap'
import type { Purchase, PurchaseAnswer, Purchases } from './types'

let connection: Promise<unknown> | undefined
/** Rejects in a build without the native part; the next call tries again. */
function connect() {
  connection ??= initConnection().catch((error) => {
    connection = undefined
    throw error
  })
  return connection
}

/** The phone writes it in capitals. */
const tokenOf = (paid: Paid) => (('appAccountToken' in paid && paid.appAccountToken) || '').toLowerCase()

const listeners = new Set<(paid: Paid) => void>()
let isListening = false
function hear(listener: (paid: Paid) => void) {
  listeners.add(listener)
  if (!isListening) {
    purchaseUpdatedListener((paid) => {
      for (const each of [...listeners]) each(paid)
    })
    isListening = true
  }
  return () => void listeners.delete(listener)
}

async function withReceipt(paid: Paid): Promise<Purchase> {
  return { token: tokenOf(paid), receiptData: (await getReceiptDataIOS()) ?? '' }
}

/** Those that `buy` answers for. */
const begun = new Set<string>()

const WAITING: string[] = [ErrorCode.Pending, ErrorCode.DeferredPayment]

function refusal(error: unknown): PurchaseAnswer {
  const { code = '' } = (error ?? {}) as { code?: string }
  if (code === ErrorCode.UserCancelled) return { state: 'cancelled' }
  return { state: WAITING.includes(code) ? 'waiting' : 'failed' }
}

/** What was paid may be told a moment after the store's sheet has closed. */
const LONGEST_TELLING = 2000

async function buy(productId: string, token: string): Promise<PurchaseAnswer> {
  try {
    await connect()
  } catch {
    return { state: 'failed' }
  }
  begun.add(token)
  let stop = () => {}
  const told = new Promise<Paid>((resolve) => {
    stop = hear((paid) => tokenOf(paid) === token && resolve(paid))
  })
  const ask = async () => {
    // Finished only once the servers have the receipt.
    const apple = { sku: productId, appAccountToken: token }
    const answer = await requestPurchase({ request: { apple }, type: 'in-app' })
    const paid = [answer].flat().find((one) => one && tokenOf(one) === token)
    if (!paid) await new Promise((resolve) => setTimeout(resolve, LONGEST_TELLING))
    return paid
  }
  try {
    const paid = await Promise.race([told, ask()])
    return paid ? { state: 'paid', purchase: await withReceipt(paid) } : { state: 'waiting' }
  } catch (error) {
    return refusal(error)
  } finally {
    stop()
    begun.delete(token)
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
    return Promise.all((await getPendingTransactionsIOS()).map(withReceipt))
  },
  onPurchase: (listener) =>
    hear((paid) => {
      if (!begun.has(tokenOf(paid))) void withReceipt(paid).then(listener, console.warn)
    }),
  async finish(token) {
    await connect()
    const paid = (await getPendingTransactionsIOS()).find((one) => tokenOf(one) === token)
    if (paid) await finishTransaction({ purchase: paid, isConsumable: true })
  },
}
