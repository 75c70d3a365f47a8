/*
 * A store that sells nothing: asking for products and finishing reject, buying answers 'failed',
 * and a listener is never called.
 */
import type { Purchases } from './types'

const missing = async () => {
  throw new Error('In-app purchases are not available on this phone.')
}

/** Android phones pay in other ways. */
export const purchases: Purchases = {
  products: missing,
  buy: async () => ({ state: 'failed' }),
  unfinished: async () => [],
  onPurchase: () => () => {},
  finish: missing,
}
