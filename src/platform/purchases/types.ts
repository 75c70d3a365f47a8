/** What was paid in the phone's store. The store keeps it, and tells of it at each start, until it is finished. */
export interface Purchase {
  /** By which the app has named it when it was begun, in small letters; empty for one that it didn't begin. */
  token: string
  /** For the servers, which ask the store whether it is true. */
  receiptData: string
}

export type PurchaseAnswer =
  | { state: 'paid'; purchase: Purchase }
  /** Nothing was paid. */
  | { state: 'cancelled' | 'failed' }
  /** Somebody else, such as a parent of the phone's owner, has yet to agree: it may be paid later. */
  | { state: 'waiting' }

/** Buying in the phone's own store, which iPhones ask for. Without a store, everything fails. */
export interface Purchases {
  /** Those of the products that the store has; rejects when it can't be asked. */
  products(identifiers: string[]): Promise<string[]>
  /** `token` is a UUID. Never rejects. */
  buy(productId: string, token: string): Promise<PurchaseAnswer>
  /** What is paid and not finished; rejects when the store can't be asked. */
  unfinished(): Promise<Purchase[]>
  /** Tells of what is paid outside `buy`. */
  onPurchase(listener: (purchase: Purchase) => void): () => void
  /** The app has given what was paid for. */
  finish(token: string): Promise<void>
}
