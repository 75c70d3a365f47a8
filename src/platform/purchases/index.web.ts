/*
 * Plays an iPhone's store in a browser, with localStorage as its memory. A payment that succeeds
 * is stored with the time from which it counts as paid; `buy` returns it directly, or a timer
 * hands it to the listeners. It stays stored until `finish` removes it by its token, so a reload
 * doesn't lose it.
 */
import { askToPay, LATE } from '../browser/cashierPage'
import { askParty, say } from '../browser/otherAppPage'
import { isIPhone } from '../phoneSystem'
import type { Purchase, Purchases } from './types'

/** localStorage key of the purchases that are paid and not finished. */
const KEY = 'phone.purchases'

interface StoredPurchase extends Purchase {
  /** When the store reports it, in milliseconds since 1970. */
  at: number
}

const all = (): StoredPurchase[] => JSON.parse(localStorage.getItem(KEY) ?? '[]')
const keep = (purchases: StoredPurchase[]) => localStorage.setItem(KEY, JSON.stringify(purchases))

const listeners = new Set<(purchase: Purchase) => void>()
const reportLater = (paid: StoredPurchase) =>
  setTimeout(() => {
    // The listeners are looked up when the timer ends, so those added meanwhile are called too.
    // The copy lets a listener remove itself during the loop.
    for (const listener of [...listeners]) listener(paid)
  }, paid.at - Date.now())

/** Simulates an iPhone's store, with receipts from the sandbox. */
export const purchases: Purchases = {
  async products(identifiers) {
    const offered = isIPhone() && (await askParty<string[]>('store/products'))
    if (!offered) throw new Error('The store can’t be reached.')
    return identifiers.filter((one) => offered.includes(one))
  },
  async buy(productId, token) {
    if (!isIPhone()) return { state: 'failed' }
    const payment = await askToPay(say('应用商店', 'App store'), '#0a6cff', productId)
    if (payment === 'cancelled') return { state: 'cancelled' }
    if (payment === 'never') return { state: 'waiting' }
    const receipt = await askParty<{ receiptData: string }>('store/receipts', { productId })
    if (!receipt) return { state: 'failed' }
    const paid = { ...receipt, token, at: Date.now() + (payment === 'late' ? LATE : 0) }
    // Stored before anything is reported, so the purchase outlives a reload. A late one has a time
    // in the future, which hides it from `unfinished` until then.
    keep([...all(), paid])
    if (payment === 'paid') return { state: 'paid', purchase: paid }
    reportLater(paid)
    return { state: 'waiting' }
  },
  unfinished: async () => all().filter(({ at }) => at <= Date.now()),
  onPurchase(listener) {
    // Timers end with the page, so the first listener starts them again for purchases that are
    // still to come. Those already due are found by `unfinished`.
    if (!listeners.size) for (const paid of all()) if (paid.at > Date.now()) reportLater(paid)
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
  finish: async (token) => keep(all().filter((one) => one.token !== token)),
}
