import { randomBytes } from 'node:crypto'
import { plain, type Resource, readBody } from '../http.ts'
import { productsInStore, wallets } from '../wallets.ts'
import { paymentProofs } from './wallet.ts'

/** Milliseconds until WeChat confirms a payment to the brand's servers: it answers the phone first. */
const CONFIRMATION_DELAY = 1000

/** Simulates WeChat's payment page and the App Store, which know purchases but not the app's accounts. */
export const payments: Resource = (app, world) => {
  const findOrder = (prepayid: string) =>
    wallets(world()).find(paymentProofs(world()).prePays.get(prepayid) ?? '')

  app.get('/parties/wechat/cashier/:prepayid', (c) => {
    const order = findOrder(c.req.param('prepayid'))
    return order ? plain(c, { money: order.payMoney }) : c.notFound()
  })
  app.post('/parties/wechat/cashier/:prepayid', async (c) => {
    const order = findOrder(c.req.param('prepayid'))
    const { after = 0 } = await readBody(c)
    return order && wallets(world()).pay(order, after + CONFIRMATION_DELAY) ? plain(c, {}) : plain(c, {}, 409)
  })

  app.get('/parties/store/products', (c) => plain(c, productsInStore))
  app.post('/parties/store/receipts', async (c) => {
    const { productId } = await readBody(c)
    if (!productsInStore.includes(productId)) return c.notFound()
    const receiptData = randomBytes(24).toString('base64')
    paymentProofs(world()).receipts.set(receiptData, { productId })
    return plain(c, { receiptData })
  })
}
