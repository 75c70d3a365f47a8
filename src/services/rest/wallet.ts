import { aepRequest } from '../request/aepRequest'
import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import {
  date,
  fields,
  listOf,
  number,
  or,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'

const call = callsTo('app/wallet')

/** Coins for one text message (1) and for one phone call (2). */
export type WalletPrice = ReadAs<typeof price>
const price = record({}, { 1: number, 2: number })

export type RechargePackage = ReadAs<typeof rechargePackage>
const rechargePackage = record(
  { id: number, money: number, quenmarCoin: number },
  /** Id of the product in the App Store. */
  { additionalData: text },
)

/** How an order is paid. */
export const WECHAT_PAY = 2
export const ALIPAY = 3
export const IN_APP_PURCHASE = 10

export const WAIT_FOR_PAY = 1
export const PAYING = 2
export const PAY_FAILED = 3
export const HAS_PAID = 4
export const HAS_CANCEL = -1
/** Seconds in which an order can be paid. */
export const PAYABLE_FOR = 1800

export type ChargeOrder = ReadAs<typeof chargeOrder>
const chargeOrder = record(
  { orderNo: text, payType: or(number, WECHAT_PAY), status: or(number, WAIT_FOR_PAY) },
  {
    /** Coins. */
    fee: number,
    /** Yuan. */
    payMoney: number,
    /** "YYYY-MM-DD HH:mm:ss" */
    ctime: date,
    payTime: date,
    chargeModeAdditionalData: text,
    tradeVO: record({}, { tradeNo: text }),
    tradeNo: text,
  },
)

/** Coins that a text message (type 2) or a phone call has cost. */
export type WalletTrade = ReadAs<typeof walletTrade>
const walletTrade = record(
  { orderNo: text },
  { tradeType: number, consumer: text, ctime: date, payMoney: number, username: text, tradeNo: text },
)

/** The parameters of a WeChat payment, signed by the server. */
export type WechatPrePay = ReadAs<typeof wechatPrePay>
const wechatPrePay = record(
  { partnerid: text, prepayid: text, noncestr: text, timestamp: text, package: text, paySign: text },
  /** Seconds. */
  { timeout: number },
)

export const getPrice = () => call('GET', '/fee').then(readData(price))
export const getBalance = () => call('GET').then(readData(record({ quenmarCoin: number })))
/** `channel` is 1 for Android phones, 2 for iPhones. */
export const getWalletMode = (channel: 1 | 2) =>
  call('GET', `/mode?availableChannel=${channel}`).then(readList(rechargePackage))

export interface NewOrder {
  payType: string
  remark: string
  rechargeId: number
  walletType: string
}
export const createChargeOrder = ({ payType, remark, rechargeId, walletType }: NewOrder) =>
  call('POST', '/order', { payType, remark, rechargeId, walletType }).then(
    readData(record({ orderNo: text }, { chargeModeAdditionalData: text })),
  )
export const cancelOrder = (orderNo: string) => call('POST', `/order/cancel/${at(orderNo)}`)
export const getOrderDetail = (orderNo: string) =>
  call('GET', `/order/${at(orderNo)}`).then(readData(chargeOrder))
export const isPaid = async (orderNo: string) => (await getOrderDetail(orderNo)).data?.status === HAS_PAID

export const chargePrePayWechat = (orderNo: string) =>
  call('POST', '/pre_pay', orderNo).then(readData(wechatPrePay))
export const chargePrePayAlipay = (orderNo: string) =>
  aepRequest('app/aliPay/sign', { method: 'POST', body: { orderNo } })
export const orderCash = (receipt: { orderNo: string; receiptData: string }) =>
  call('POST', '/order/cash_payment', { ...receipt, payType: 'APPLE_IAP' }).then(readData(fields))

export const getChargeRecord = (current: number, size = 10) =>
  call('POST', '/order/page', { size, current, query: { orderType: 1 } }).then(
    readData(record({ records: listOf(chargeOrder) })),
  )

export interface TradeQuery {
  /** "YYYY-MM-DD HH:mm:ss" */
  startTime: string
  endTime: string
  /** Serial number of the appliance; without it, what all of them have cost. */
  sno?: string
}
export const getWalletRecord = (current: number, size: number, { startTime, endTime, sno }: TradeQuery) =>
  call('POST', '/trade/page', {
    size,
    current,
    query: { orderType: 2, startTime, endTime, status: 2, sno },
  }).then(readData(record({ records: listOf(walletTrade) })))
