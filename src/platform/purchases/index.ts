import type { Purchases } from './types'

const missing = async () => {
  throw new Error('This phone has no store to buy in.')
}

/** Android phones pay in other ways. */
export const purchases: Purchases = {
  products: missing,
  buy: async () => ({ state: 'failed' }),
  unfinished: async () => [],
  onPurchase: () => () => {},
  finish: missing,
}
