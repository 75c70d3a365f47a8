import { globals } from '@/config/globals'
import { isIPhone } from '@/platform/phoneSystem'
import { wechat } from '@/platform/wechat'
import type { WechatAnswer } from '@/platform/wechat/types'
import type { RequestResult } from '../request/types'
import * as api from '../rest/wallet'
import * as inAppPurchase from './inAppPurchase'
import { mayBePaid, openOrders } from './openOrders'

/** The result of a payment. All fields but `isSuccess` only explain it. */
export interface PayResult extends Partial<RequestResult> {
  isSuccess: boolean
  payRes?: WechatAnswer
  error?: { message: string }
  isCancel?: boolean
  /** The order had been paid before. */
  isExist?: boolean
  /** The order may have been paid, or may still be. The server may also refuse the store's receipt for it. */
  isOpen?: boolean
}

/** Called for each order that was paid, even if that is known only later. */
type OnPaid = (orderNo: string) => unknown

export interface PayableOrder {
  orderNo: string
  payType: number
  productId?: string
}

const PAY_CODES: Record<string, number> = { APPLE_IAP: api.IN_APP_PURCHASE, WX_APP: api.WECHAT_PAY }
const LONGEST_WAIT = 60
const FAILED: PayResult = { isSuccess: false }

/** Ways of paying on this phone. */
export const supportPayTypeList = () => (isIPhone() ? [api.IN_APP_PURCHASE] : [api.WECHAT_PAY, api.ALIPAY])

async function wechatPay(orderNo: string, prePay: api.WechatPrePay, onPaid?: OnPaid): Promise<PayResult> {
  // The order stays open until WeChat answers, however late.
  await openOrders.put({ orderNo, waitsUntil: Date.now() + api.PAYABLE_FOR * 1000 })
  let timer: ReturnType<typeof setTimeout> | undefined
  const expired = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), (prePay.timeout ?? LONGEST_WAIT) * 1000)
  })
  const payment = wechat
    .pay({
      partnerId: prePay.partnerid,
      prepayId: prePay.prepayid,
      nonceStr: prePay.noncestr,
      timeStamp: prePay.timestamp,
      package: prePay.package,
      sign: prePay.paySign,
    })
    .then(
      (payRes): PayResult => ({ payRes, isSuccess: payRes?.errCode === 0 }),
      () => FAILED,
    )
    .then(async (result) => {
      if (!result.isSuccess) await openOrders.put({ orderNo, waitsUntil: undefined }).catch(console.warn)
      return result
    })
  const result = await Promise.race([payment, expired])
  clearTimeout(timer)
  if (result) return result
  void payment.then(({ isSuccess }) => isSuccess && onPaid?.(orderNo))
  return { isSuccess: false, error: { message: 'Payment timeout' } }
}

/** Always fails: the app can't pay by Alipay yet. */
export const aplipay = async (_signed: unknown): Promise<PayResult> => FAILED

async function payBy({ orderNo, payType, productId }: PayableOrder, onPaid?: OnPaid): Promise<PayResult> {
  if (payType === api.IN_APP_PURCHASE) {
    if (!productId) return FAILED
    const result = await inAppPurchase.pay({ orderNo, productId })
    return { ...result, isSuccess: result.success }
  }
  if (payType !== api.WECHAT_PAY && payType !== api.ALIPAY) return FAILED
  const isWechat = payType === api.WECHAT_PAY
  const prePay = await (isWechat ? api.chargePrePayWechat(orderNo) : api.chargePrePayAlipay(orderNo))
  if (!prePay.success) return { ...prePay, isSuccess: false }
  return isWechat ? wechatPay(orderNo, prePay.data as api.WechatPrePay, onPaid) : aplipay(prePay.data)
}

const running = new Map<string, Promise<PayResult>>()

/**
 * Runs a purchase only once at a time: a second request for the same one, from whatever page, gets the result of the
 * first.
 */
function once(purchase: string, start: () => Promise<PayResult>) {
  const key = `${globals.session} ${purchase}`
  const result = running.get(key) ?? start().finally(() => running.delete(key))
  running.set(key, result)
  return result
}

async function payAndAsk(order: PayableOrder, onPaid?: OnPaid): Promise<PayResult> {
  const { orderNo, payType } = order
  const result = await payBy(order, onPaid)
  const isSuccess = result.isSuccess || (payType !== api.IN_APP_PURCHASE && (await api.isPaid(orderNo)))
  if (!isSuccess) {
    const open = await openOrders.find(orderNo)
    return { ...result, isOpen: !!open && mayBePaid(open) }
  }
  // After a success the next press is for a new order.
  await openOrders.remove(orderNo).catch(console.warn)
  onPaid?.(orderNo)
  return { ...result, isSuccess }
}

export const pay = (order: PayableOrder, onPaid?: OnPaid) =>
  once(`order ${order.orderNo}`, () => payAndAsk(order, onPaid))

async function orderAndPay(order: api.NewOrder, onPaid?: OnPaid): Promise<PayResult> {
  const { session } = globals
  // Another account may have logged in meanwhile: it must not pay for this order.
  const payOwn = async (own: PayableOrder) => (session === globals.session ? pay(own, onPaid) : FAILED)
  const name = isIPhone() ? 'APPLE_IAP' : order.payType
  const payType = PAY_CODES[name] ?? api.ALIPAY
  const open = await openOrders.ofPackage(order.rechargeId, payType)
  if (open) {
    const isBegun = payType === api.IN_APP_PURCHASE && (await inAppPurchase.isBegun(open))
    if (isBegun) return payOwn({ ...open, payType })
    const { success, data } = await api.getOrderDetail(open.orderNo)
    if (!success || !data) return { isSuccess: false, isOpen: mayBePaid(open) }
    if ([api.WAIT_FOR_PAY, api.PAYING].includes(data.status)) return payOwn({ ...open, payType })
    await openOrders.remove(open.orderNo)
    if (data.status === api.HAS_PAID) {
      onPaid?.(open.orderNo)
      return { isSuccess: true, isExist: true }
    }
  }

  const created = await api.createChargeOrder({ ...order, payType: name })
  if (!created.success || !created.data) return FAILED
  const { orderNo, chargeModeAdditionalData: productId } = created.data
  await openOrders.put({ orderNo, payType, productId, rechargeId: order.rechargeId })
  return payOwn({ orderNo, payType, productId })
}

/**
 * Buys a package. If an earlier order for it may have been paid, that is checked first; if it wasn't, it is paid
 * instead of a new one.
 */
export const createAndPay = (order: api.NewOrder, onPaid?: OnPaid) =>
  once(`package ${order.rechargeId}`, () => orderAndPay(order, onPaid))
