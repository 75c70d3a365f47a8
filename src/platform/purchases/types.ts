/** A paid purchase in the phone's store, which reports it at each start until it is finished. */
export interface Purchase {
  /** The UUID that the app gave to `buy`, in lower case; empty for a purchase that the app didn't start. */
  token: string
  /** The proof of payment, which the servers check with the store. */
  receiptData: string
}

export type PurchaseAnswer =
  | { state: 'paid'; purchase: Purchase }
  /** Nothing was paid. */
  | { state: 'cancelled' | 'failed' }
  /**
   * It isn't known yet whether it was paid: somebody else, such as a parent of the phone's owner, has to agree, or the
   * store has no receipt yet.
   */
  | { state: 'waiting' }

/** Purchases in the phone's own store, as Apple demands. Phones without such a store can't buy anything here. */
export interface Purchases {
  /** Those of the products that the store offers; rejects when it can't be reached. */
  products(identifiers: string[]): Promise<string[]>
  /** `token` is a UUID. Never rejects. */
  buy(productId: string, token: string): Promise<PurchaseAnswer>
  /** The purchases that are paid and not finished; rejects when the store can't be reached. */
  unfinished(): Promise<Purchase[]>
  /** Reports purchases that are paid after `buy` has ended, or without it. */
  onPurchase(listener: (purchase: Purchase) => void): () => void
  /** Call this when the user has got what was paid for. */
  finish(token: string): Promise<void>
}
