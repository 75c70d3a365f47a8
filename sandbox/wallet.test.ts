/*
 * Checks how coins are bought and spent, partly through HTTP requests and partly on the `wallets`
 * slice itself. Each test starts from reset data, in which an account has its gift of 20 coins.
 * Payments and expiry depend on the world's clock, which the tests move by hand.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import { accounts } from './accounts.ts'
import { startSandbox } from './server.ts'
import { packages, wallets } from './wallets.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())
beforeEach(() => sandbox.reset())

const MOTHER = '1001'
const FATHER = '1002'

async function ask(uid: string, line: string, data?: unknown) {
  const [method, path] = line.split(' ')
  const answer = await fetch(`${sandbox.address}${path}`, {
    method,
    headers: { authorization: accounts(sandbox.world).open(uid, 1e9).token },
    body: data === undefined ? undefined : JSON.stringify(data),
  })
  return (await answer.json()) as any
}
const balance = async (uid: string) => (await ask(uid, 'GET /aep/app/wallet')).data.quenmarCoin
/**
 * Orders are placed by the mother, whatever the package; `id` is that of an entry in `packages`.
 */
const order = async (payType: string, { id }: { id: number }) =>
  (await ask(MOTHER, 'POST /aep/app/wallet/order', { payType, rechargeId: id })).data.orderNo
const statusOf = async (orderNo: string) =>
  (await ask(MOTHER, `GET /aep/app/wallet/order/${orderNo}`)).data.status

test('an order is credited once, to its own account, and can be paid for half an hour', async () => {
  const [small] = packages[1]
  const paid = await order('WX_APP', small)
  const late = await order('WX_APP', small)
  const { prepayid } = (await ask(MOTHER, 'POST /aep/app/wallet/pre_pay', paid)).data
  const other = (await ask(MOTHER, 'POST /aep/app/wallet/pre_pay', late)).data
  assert.equal((await ask(FATHER, 'POST /aep/app/wallet/pre_pay', paid)).code, 1700001)
  // Pays the same order twice; the balance below must grow by one package only.
  for (const _ of [1, 2]) await ask(MOTHER, `POST /parties/wechat/cashier/${prepayid}`, {})
  // A paid order is credited once its `dueAt` has come, so the clock has to move before the
  // balance is read: 20 + 60 = 80.
  sandbox.world.setClock(sandbox.world.now() + 1000)
  assert.equal(await balance(MOTHER), 20 + small.quenmarCoin)
  assert.equal(await balance(FATHER), 20)

  // One second more than the 1800 for which an order can be paid. The late payment finds the order
  // cancelled, hence the status -1 and the unchanged balance.
  sandbox.world.setClock(sandbox.world.now() + 1801_000)
  await ask(MOTHER, `POST /parties/wechat/cashier/${other.prepayid}`, {})
  assert.deepEqual([await statusOf(paid), await statusOf(late)], [4, -1])
  assert.equal(await balance(MOTHER), 20 + small.quenmarCoin)
})

test("a store's receipt pays one order of its product", async () => {
  const [small, larger] = packages[2]
  const { receiptData } = await ask(MOTHER, 'POST /parties/store/receipts', {
    productId: small.additionalData,
  })
  const orders = [await order('APPLE_IAP', larger), await order('APPLE_IAP', small)]
  // The third entry repeats the second order, and the fourth is a new order for the same product.
  orders.push(orders[1], await order('APPLE_IAP', small))
  const codes: number[] = []
  for (const orderNo of orders) {
    const answer = await ask(MOTHER, 'POST /aep/app/wallet/order/cash_payment', { orderNo, receiptData })
    codes.push(answer.data.code)
  }
  // The receipt is for the small package: the larger order gets 4, the small one is credited with
  // 1, its repetition gets 2, and a new order can't use the spent receipt and gets 4.
  assert.deepEqual(codes, [4, 1, 2, 4])
  assert.equal(await balance(MOTHER), 20 + small.quenmarCoin)
})

test('messages and calls cost coins, and are refused when too few are left', async () => {
  const payer = accounts(sandbox.world).all.get(MOTHER)!
  const calls = Array.from({ length: 7 }, () =>
    wallets(sandbox.world).spend(payer, { isCall: true, consumer: '13800000002', sno: 'SN1' }),
  )
  // A call costs 3 coins, so six of them take the 20 down to 2, too few for the seventh.
  assert.deepEqual(calls, [true, true, true, true, true, true, false])
  assert.equal(await balance(MOTHER), 2)
  const query = { startTime: '2000-01-01 00:00:00', endTime: '2100-01-01 00:00:00', sno: 'SN1' }
  const { records } = (await ask(MOTHER, 'POST /aep/app/wallet/trade/page', { query, size: 10 })).data
  // The refused call leaves no record. A page of 10 has room for all six.
  assert.equal(records.length, 6)
})
