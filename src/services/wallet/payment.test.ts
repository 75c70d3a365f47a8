/*
 * Checks `pay` and `createAndPay` with WeChat and some of the server calls mocked, while the
 * stored orders and the constants of the wallet API are real. A repeated purchase of package 11
 * finds the order that the call before it has left in storage. The mocked server status and the
 * stored deadline then decide whether that order is paid again, settled, replaced or left open.
 */
import { isIPhone } from '@/platform/phoneSystem'
import { wechat } from '@/platform/wechat'
import { WECHAT_MISSING } from '@/platform/wechat/types'
import * as api from '../rest/wallet'
import { createAndPay, pay } from './payment'

jest.mock('@/platform/phoneSystem', () => ({ isIPhone: jest.fn() }))
// As on a phone whose build has none of the native modules.
jest.mock('@/platform/purchases', () => jest.requireActual('@/platform/purchases/index.ts'))
jest.mock('@/platform/wechat', () => ({ wechat: { pay: jest.fn() } }))
jest.mock('../secureStore', () => ({ SecureStore: { getItem: async () => 'mother' } }))

const { WECHAT_PAY, ALIPAY, IN_APP_PURCHASE, PAYING, HAS_PAID, HAS_CANCEL } = api
const ok = (data: object): any => ({ success: true, code: 200, data })
const lost: any = { success: false, code: 0, data: {} }
const packageOrder = { payType: 'WX_APP', rechargeId: 11, remark: '', walletType: 'COIN' }
const created = jest.spyOn(api, 'createChargeOrder')
const detail = jest.spyOn(api, 'getOrderDetail')

beforeEach(() => {
  localStorage.clear()
  jest.mocked(isIPhone).mockReturnValue(false)
  jest.mocked(wechat.pay).mockResolvedValue({ errCode: WECHAT_MISSING })
  jest.spyOn(api, 'chargePrePayWechat').mockResolvedValue(ok({}))
  jest.spyOn(api, 'chargePrePayAlipay').mockResolvedValue(ok({}))
  created.mockReset().mockResolvedValue(ok({ orderNo: '7', chargeModeAdditionalData: 'coins' }))
  detail.mockReset().mockResolvedValue(ok({ orderNo: '7', status: PAYING }))
})

test.each([WECHAT_PAY, ALIPAY, IN_APP_PURCHASE, 99])(
  'without a native module, payment type %p fails',
  async (payType) => {
    // `createAndPay` takes the way of paying from the phone: on an iPhone it replaces 'WX_APP' by
    // 'APPLE_IAP'.
    jest.mocked(isIPhone).mockReturnValue(payType === IN_APP_PURCHASE)
    expect(await pay({ orderNo: '7', payType, productId: 'coins' })).toMatchObject({ isSuccess: false })
    expect(await createAndPay(packageOrder)).toMatchObject({ isSuccess: false })
  },
)

// The counts cover both purchases. A cancelled order is removed and replaced, hence 2 orders. If
// the status can't be loaded, neither a payment nor a new order is started, since the first order
// may have been paid.
test.each([
  ['is still open', ok({ status: PAYING }), { orders: 1, payments: 2, isSuccess: false }],
  ['was paid meanwhile', ok({ status: HAS_PAID }), { orders: 1, payments: 1, isSuccess: true }],
  ['was cancelled', ok({ status: HAS_CANCEL }), { orders: 2, payments: 2, isSuccess: false }],
  ['can’t be loaded', lost, { orders: 1, payments: 1, isSuccess: false }],
])('buying a package again whose order %s', async (_what, answer, { orders, payments, isSuccess }) => {
  // `beforeEach` sets WeChat's answer again but doesn't clear the calls counted in earlier tests.
  jest.mocked(wechat.pay).mockClear()
  await createAndPay(packageOrder)
  detail.mockResolvedValue(answer)
  expect((await createAndPay(packageOrder)).isSuccess).toBe(isSuccess)
  expect(created).toHaveBeenCalledTimes(orders)
  expect(wechat.pay).toHaveBeenCalledTimes(payments)
})

test('buying the same package twice at once makes one order and one payment', async () => {
  jest.mocked(wechat.pay).mockClear()
  // The second call finds the promise of the first in `running` and shares its result.
  await Promise.all([createAndPay(packageOrder), createAndPay(packageOrder)])
  expect(created).toHaveBeenCalledTimes(1)
  expect(wechat.pay).toHaveBeenCalledTimes(1)
})

test('after WeChat has confirmed a payment the next purchase is a new order, even if the server doesn’t know yet', async () => {
  jest.mocked(wechat.pay).mockClear().mockResolvedValue({ errCode: 0 })
  // The mocked status stays `PAYING`, so if the paid order weren't removed, the second round would
  // continue order 7 instead of creating 8.
  for (const orderNo of ['7', '8']) {
    created.mockResolvedValue(ok({ orderNo }))
    const onPaid = jest.fn()
    expect(await createAndPay(packageOrder, onPaid)).toMatchObject({ isSuccess: true })
    expect(onPaid).toHaveBeenCalledWith(orderNo)
  }
  expect(wechat.pay).toHaveBeenCalledTimes(2)
})

test('while WeChat hasn’t answered, a payment counts as open', async () => {
  const answer = Promise.withResolvers<{ errCode: number }>()
  jest.mocked(wechat.pay).mockReturnValueOnce(answer.promise)
  // With a timeout of 0 the wait ends while WeChat is still pending, and the order's `waitsUntil`
  // stays in the future.
  jest.mocked(api.chargePrePayWechat).mockResolvedValueOnce(ok({ timeout: 0 }))
  expect(await createAndPay(packageOrder)).toMatchObject({ isSuccess: false, isOpen: true })
  detail.mockResolvedValueOnce(lost)
  expect(await createAndPay(packageOrder)).toMatchObject({ isSuccess: false, isOpen: true })
  // The prepayment fails before `wechatPay` is reached, so the stored deadline is unchanged and
  // the order still counts as open.
  jest.mocked(api.chargePrePayWechat).mockResolvedValueOnce({ ...lost, code: 1700002 })
  expect(await createAndPay(packageOrder)).toMatchObject({ isSuccess: false, isOpen: true })

  answer.resolve({ errCode: -2 })
  // Lets the late answer clear `waitsUntil` in storage before the next purchase reads it.
  await new Promise((resolve) => setTimeout(resolve))
  detail.mockResolvedValueOnce(lost)
  expect(await createAndPay(packageOrder)).toMatchObject({ isSuccess: false, isOpen: false })
})
