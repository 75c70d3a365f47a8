import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { isIPhone } from '@/platform/phoneSystem'
import * as api from '@/services/rest/wallet'
import type { PayableOrder, PayResult } from '@/services/wallet/payment'
import { PagedList } from './PagedList'

const ANDROID_CHANNEL = 1
const IPHONE_CHANNEL = 2
/** Prices of a text message (1) and a phone call (2) until the server's are loaded. */
const USUAL_PRICE = { 1: 1, 2: 3 }

/** Milliseconds until a paid order is reloaded: WeChat usually tells the phone of a payment before the server. */
const RELOAD_DELAY = 5000

type Payment = typeof import('@/services/wallet/payment')

/** Loads the payment code only when it is needed. Any error counts as a failed payment. */
async function withPayment(pay: (payment: Payment) => Promise<PayResult>): Promise<PayResult> {
  try {
    return await pay(await import('@/services/wallet/payment'))
  } catch (error) {
    console.warn('A payment failed.', error)
    return { isSuccess: false }
  }
}

/** The user's coins, which pay for text messages and phone calls. */
export class WalletStore {
  /** The packages of coins on offer. */
  walletMode: api.RechargePackage[] = []
  /** Undefined until it is loaded. */
  balance: number | undefined = undefined
  price: api.WalletPrice = {}
  chargeData = new PagedList<api.ChargeOrder>(
    async (page, size) => {
      const answer = await api.getChargeRecord(page, size)
      const records = answer.data?.records?.map(this.asPaid)
      return { ...answer, data: records && { ...answer.data, records } }
    },
    ({ orderNo }) => orderNo,
  )
  chargeDetail: api.ChargeOrder | undefined = undefined
  consumeData = new PagedList<api.WalletTrade>(
    async () => ({ success: false }),
    ({ orderNo }) => orderNo,
  )
  consumeDetail: api.WalletTrade | undefined = undefined
  /** Order numbers whose payment WeChat has confirmed on the phone. */
  readonly #paid = new Set<string>()
  /** The query of `consumeData`, as JSON. */
  #consumeQuery = ''

  constructor() {
    makeAutoObservable(
      this,
      {
        walletMode: observableRef,
        price: observableRef,
        chargeDetail: observableRef,
        consumeDetail: observableRef,
        chargeData: false,
        consumeData: false,
      },
      { autoBind: true },
    )
  }

  resetAccount() {
    this.balance = undefined
    this.price = {}
    this.walletMode = []
    this.chargeDetail = undefined
    this.consumeDetail = undefined
    this.chargeData.clear()
    this.consumeData.clear()
  }

  get messagePrice() {
    return this.price[1] || USUAL_PRICE[1]
  }
  get callPrice() {
    return this.price[2] || USUAL_PRICE[2]
  }

  async getPrice() {
    const { success, data } = await api.getPrice()
    if (!success || !data) return undefined
    runInAction(() => {
      this.price = data
    })
    return data
  }

  async getBalance() {
    const { success, data } = await api.getBalance()
    if (!success || !data) return undefined
    runInAction(() => {
      this.balance = data.quenmarCoin
    })
    return data.quenmarCoin
  }

  /** Loads the packages on offer; on iPhones only those that the App Store sells, too. */
  async getWalletMode() {
    const { success, data = [] } = await api.getWalletMode(isIPhone() ? IPHONE_CHANNEL : ANDROID_CHANNEL)
    const offered = success && isIPhone() ? await this.inStore(data) : data
    if (!success || !offered) return undefined
    runInAction(() => {
      this.walletMode = offered
    })
    return offered
  }

  private async inStore(packages: api.RechargePackage[]) {
    const { getProductList } = await import('@/services/wallet/inAppPurchase')
    const { data } = await getProductList(packages.flatMap(({ additionalData }) => additionalData || []))
    return data && packages.filter(({ additionalData = '' }) => data.includes(additionalData))
  }

  createAndPay(order: api.NewOrder) {
    return withPayment((payment) => payment.createAndPay(order, this.showPaid))
  }

  pay(order: PayableOrder) {
    return withPayment((payment) => payment.pay(order, this.showPaid))
  }

  /**
   * Shows an order that WeChat has confirmed as paid even if the server still has it as unpaid: otherwise it would be
   * offered for payment again.
   */
  private asPaid<T extends { orderNo: string; status: number }>(order: T): T {
    const isPaid = order.status === api.PAYING && this.#paid.has(order.orderNo)
    return isPaid ? { ...order, status: api.HAS_PAID } : order
  }

  private showPaid(orderNo: string) {
    this.#paid.add(orderNo)
    this.showOrder(orderNo, { status: api.HAS_PAID })
    void this.getBalance()
    setTimeout(() => {
      void this.getBalance()
      void this.refreshOrder(orderNo)
    }, RELOAD_DELAY)
  }

  async cancelChargeOrder(orderNo: string) {
    const answer = await api.cancelOrder(orderNo)
    if (answer.success) this.showOrder(orderNo, { status: api.HAS_CANCEL })
    return answer
  }

  private showOrder(orderNo: string, fields: Partial<api.ChargeOrder>) {
    this.chargeData.change(orderNo, fields)
    if (this.chargeDetail?.orderNo === orderNo) this.chargeDetail = { ...this.chargeDetail, ...fields }
  }

  /** Shows an order with the data of the list until its details are loaded. */
  setChargeDetail(orderNo: string) {
    this.chargeDetail = this.chargeData.rows.find((order) => order.orderNo === orderNo)
    return this.refreshOrder(orderNo)
  }

  async refreshOrder(orderNo: string) {
    const { success, data } = await api.getOrderDetail(orderNo)
    if (success && data) this.showOrder(orderNo, { ...this.asPaid(data), tradeNo: data.tradeVO?.tradeNo })
  }

  /** Loads what was paid with coins in a period, for one appliance or all. Another query empties the list first. */
  getConsumeRecord(query: api.TradeQuery) {
    const newQuery = JSON.stringify(query)
    if (newQuery !== this.#consumeQuery) this.consumeData.clear()
    this.#consumeQuery = newQuery
    this.consumeData.ask = (page, size) => api.getWalletRecord(page, size, query)
    return this.consumeData.load()
  }

  setConsumeDetail(orderNo: string) {
    this.consumeDetail = this.consumeData.rows.find((trade) => trade.orderNo === orderNo)
  }
}
