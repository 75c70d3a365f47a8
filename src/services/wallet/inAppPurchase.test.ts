/*
 * Checks how `pay` and `init` bring a receipt from the store to the server, with the store, the
 * server calls and the logged-in account mocked. `openOrders` and its storage are real, so what
 * one call stores decides what the next one does. Changing the account or the answers between
 * calls imitates a later session. The token that `pay` hands to `buy` is what links a purchase to
 * its order.
 */
import { keyValue } from '@/platform/keyValue'
import { purchases } from '@/platform/purchases'
import type { Purchase, PurchaseAnswer } from '@/platform/purchases/types'
import { getChargeRecord, isPaid, orderCash } from '../rest/wallet'
import { SecureStore } from '../secureStore'
import { init, pay } from './inAppPurchase'
import { openOrders } from './openOrders'

jest.mock('../rest/wallet')
jest.mock('../secureStore', () => ({ SecureStore: { getItem: jest.fn() } }))
jest.mock('@/platform/purchases', () => ({
  purchases: { buy: jest.fn(), unfinished: jest.fn(), finish: jest.fn(), onPurchase: jest.fn() },
}))

const KEY = 'WalletFailOrderListKey'
const store = jest.mocked(purchases)
const servers = jest.mocked(orderCash)
const logInAs = (uid: string) => jest.mocked(SecureStore.getItem).mockResolvedValue(uid)
const answer = (code: unknown) => ({ success: true, code: 200, data: { code } })
const order = { orderNo: '7', productId: 'coins' }
/** The store takes the money, and returns the app's own token with the purchase. */
const paid = async (_product: string, token: string): Promise<PurchaseAnswer> => ({
  state: 'paid',
  purchase: { token, receiptData: 'receipt' },
})

beforeEach(async () => {
  // The reset also drops implementations, so the promises must be set up again: `earlierReceipt`
  // calls `.catch` on what `unfinished` returns and would throw on undefined.
  jest.resetAllMocks()
  localStorage.clear()
  logInAs('mother')
  store.unfinished.mockResolvedValue([])
  store.finish.mockResolvedValue()
  store.buy.mockImplementation(paid)
  jest.mocked(getChargeRecord).mockResolvedValue({ success: false })
  jest.mocked(isPaid).mockResolvedValue(false)
})

// The string '0' is truthy and parses to 0, which is below 4, so it is accepted; the number 0 is
// falsy and fails before it is parsed.
test.each([
  [1, true],
  [3, true],
  ['0', true],
  [4, false],
  [0, false],
  ['', false],
  [undefined, false],
])('a receipt that the servers answer with %p: accepted is %p', async (code, isAccepted) => {
  servers.mockImplementation(async () => {
    // The receipt is stored before it is sent.
    expect(await openOrders.all()).toMatchObject([{ orderNo: '7', uid: 'mother', receiptData: 'receipt' }])
    return answer(code)
  })
  expect(await pay(order)).toMatchObject({ success: isAccepted })
  expect(await openOrders.all()).toHaveLength(isAccepted ? 0 : 1)
  expect(store.finish).toHaveBeenCalledTimes(isAccepted ? 1 : 0)

  // An accepted order is gone from storage, so paying again is a second purchase. A refused one
  // still has its receipt, which is sent again without `buy`.
  servers.mockResolvedValue(answer(1))
  await pay(order)
  expect(store.buy).toHaveBeenCalledTimes(isAccepted ? 2 : 1)
})

test('a refused receipt is settled once the support has credited its order', async () => {
  servers.mockResolvedValue(answer(4))
  await pay(order)
  // The server still answers 4, so the success can only come from `isPaid`.
  jest.mocked(isPaid).mockResolvedValue(true)
  expect(await pay(order)).toMatchObject({ success: true, isExist: true })
  expect(store.finish).toHaveBeenCalledTimes(1)
  expect(await openOrders.all()).toEqual([])
})

test('a receipt is only sent in sessions of the account that has paid', async () => {
  store.buy.mockResolvedValue({ state: 'waiting' })
  expect(await pay(order)).toEqual({ success: false, isCancel: false })
  // Somebody may still approve the purchase, so it isn't made a second time.
  await pay(order)
  expect(store.buy).toHaveBeenCalledTimes(1)

  logInAs('father')
  const [, token] = store.buy.mock.calls[0]
  const late: Purchase = { token, receiptData: 'late' }
  // `orderOf` searches the orders of all accounts, so the token leads to the mother's order.
  // `redeem` stores the receipt but stops before sending it, because the order's `uid` isn't
  // 'father'.
  store.unfinished.mockResolvedValue([late, { token: '', receiptData: 'unknown' }])
  const onCredited = jest.fn()
  await init(onCredited)
  expect(servers).not.toHaveBeenCalled()

  logInAs('mother')
  servers.mockResolvedValue(answer(1))
  // The receipt now comes from storage. The store still lists the purchase, but its order is
  // removed by then, so it isn't credited twice.
  await init(onCredited)
  expect(servers).toHaveBeenCalledWith({ orderNo: '7', receiptData: 'late' })
  expect(onCredited).toHaveBeenCalledTimes(1)
  expect(await keyValue.getItem(KEY)).toBeNull()
})

test('a purchase that ends after another log-in waits for its own account', async () => {
  // `pay` reads the account before `buy`, so the order keeps 'mother'.
  store.buy.mockImplementation(async (product, token) => {
    logInAs('father')
    return paid(product, token)
  })
  expect((await pay(order)).success).toBe(false)
  expect(servers).not.toHaveBeenCalled()
  expect(await openOrders.all()).toMatchObject([{ uid: 'mother', receiptData: 'receipt' }])
})

test('after a new installation the server is asked which order was paid', async () => {
  servers.mockResolvedValue(answer(4))
  await pay(order)
  const [, token] = store.buy.mock.calls[0]
  localStorage.clear()
  store.unfinished.mockResolvedValue([{ token, receiptData: 'receipt' }])
  const records = ['9', '7'].map((orderNo) => ({ orderNo, payType: 10, status: -1 }))
  jest.mocked(getChargeRecord).mockResolvedValue({ success: true, data: { records } })
  // The refused `pay` has sent the same arguments: without this reset the check below would pass
  // even if `init` sent nothing.
  servers.mockReset().mockResolvedValue(answer(1))
  await init(() => {})
  expect(servers).toHaveBeenCalledWith({ orderNo: '7', receiptData: 'receipt' })
  expect(store.finish).toHaveBeenCalledWith(token)
})

test('a receipt that an older version stored without an account is sent in any session', async () => {
  await keyValue.setItem(KEY, '[{"orderNo":"7","receiptData":"old"}]')
  servers.mockResolvedValueOnce(answer(4)).mockResolvedValueOnce(answer(1))
  // The first session is refused, the second accepted. Storing the order again must not give it
  // the uid 'father', or the mother's session would skip it.
  for (const uid of ['father', 'mother', 'father']) {
    logInAs(uid)
    await init(() => {})
  }
  expect(servers).toHaveBeenCalledTimes(2)
  expect(await openOrders.all()).toEqual([])
})

test('simultaneous changes are all stored, and unreadable text is kept under another key', async () => {
  await keyValue.setItem(KEY, '[{"orderNo":"1","receipt')
  // Each change rewrites the whole list, so without the queue the last write would drop the
  // others.
  await Promise.all(['2', '3', '4'].map((orderNo) => openOrders.put({ orderNo })))
  await Promise.all([openOrders.remove('3'), openOrders.put({ orderNo: '2', receiptData: 'r' })])
  expect((await openOrders.all()).map(({ orderNo }) => orderNo)).toEqual(['2', '4'])
  const aside = (await keyValue.getAllKeys()).find((key) => key.startsWith(`${KEY}.`)) ?? ''
  expect(await keyValue.getItem(aside)).toBe('[{"orderNo":"1","receipt')
})
