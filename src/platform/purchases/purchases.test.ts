/*
 * Buys from a mocked iPhone store in which the outcome hangs on the refresh of the receipt. The
 * refresh first fails, then gives an empty receipt and at last a filled one, and the same purchase
 * goes from waiting to paid.
 */
import * as store from 'expo-iap'
import { purchases } from './index.ios'

jest.mock('expo-iap', () => ({
  ErrorCode: {},
  initConnection: async () => true,
  purchaseUpdatedListener: () => {},
  requestPurchase: jest.fn(),
  getPendingTransactionsIOS: jest.fn(),
  // Empty, so that a receipt can only come from `requestReceiptRefreshIOS`, whose answer is set
  // anew for each step.
  getReceiptDataIOS: async () => '',
  requestReceiptRefreshIOS: jest.fn(),
}))

test('the first purchase on an iPhone waits for its receipt, and isn’t failed without it', async () => {
  // In upper case on purpose: the purchase expected below has the token in lower case, as
  // `Purchase` promises.
  const paid = { appAccountToken: 'TOKEN' } as any
  jest.mocked(store.requestPurchase).mockResolvedValue(paid)
  jest.mocked(store.getPendingTransactionsIOS).mockResolvedValue([paid])
  const refresh = jest.mocked(store.requestReceiptRefreshIOS)

  refresh.mockRejectedValue(new Error('The sign-in was cancelled.'))
  expect(await purchases.buy('coins', 'token')).toEqual({ state: 'waiting' })
  refresh.mockResolvedValue('')
  expect(await purchases.unfinished()).toEqual([])
  refresh.mockResolvedValue('receipt')
  const purchase = { token: 'token', receiptData: 'receipt' }
  expect(await purchases.unfinished()).toEqual([purchase])
  expect(await purchases.buy('coins', 'token')).toEqual({ state: 'paid', purchase })
})
