/*
 * Buys coins through the app's pages and compares what they show with what the sandbox's servers
 * hold. Two clocks run side by side: page.clock moves the app's timers, setClock the servers'
 * time, and a test that needs both to pass has to move both. Pushing to faults delays, fails or
 * silences answers of the servers, while calls lists the requests that reached them. The page's
 * clock is installed before the step whose timers a test wants to move.
 */
import type { Page } from '@playwright/test'
import { ordersOf } from '../sandbox/orders.ts'
import { paymentProofs } from '../sandbox/resources/wallet.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { wallets } from '../sandbox/wallets.ts'
import { changeAccount, expect, loggedIn, pick, seeBanner, test, withStored } from './app.ts'

/**
 * The sandbox's id of the account that loggedIn signs in when it gets no number; orders and
 * balances are looked up with it.
 */
const MOTHER = '1001'

async function openWallet(page: Page, sandbox: Sandbox) {
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Wallet').click()
}
/**
 * Serves two buttons with the same id: the wallet's, which shows the packages, and the one that
 * buys. The last in the document is taken, so one purchase is two presses in a row.
 */
const press = (page: Page) => page.getByTestId('GO_CHARGE').last().click()
const answer = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const balance = (page: Page) => page.getByTestId('BALANCE')
const orders = ({ world }: Sandbox) => wallets(world).ordersOf(MOTHER)

/** Begins an order without paying it, and opens the list of orders. */
async function openUnpaid(page: Page, sandbox: Sandbox) {
  await openWallet(page, sandbox)
  // No package is picked between the presses, so the preselected one is ordered; it holds 60
  // coins, as the balances of 20 and then 80 in later tests show.
  await press(page)
  await press(page)
  await answer(page, '取消')
  await seeBanner(page, '支付未成功')
  await page.goBack()
  await page.getByTestId('CHARGE_RECORD').click()
}

test('coins are bought with WeChat: the balance follows, the order is shown as paid, and no other account sees them', async ({
  page,
  sandbox,
}) => {
  await loggedIn(page, sandbox)
  await openWallet(page, sandbox)
  await expect(balance(page)).toHaveText('20')
  await press(page)
  await page.getByTestId('PACKAGE_120').click()
  await press(page)
  await answer(page, '取消')
  await seeBanner(page, '支付未成功')
  await press(page)
  await expect(page.getByRole('dialog')).toContainText('¥12')
  await answer(page, '支付')
  // The 20 coins from the start and the 120 of the package.
  await expect(balance(page)).toHaveText('140')
  // The second try has paid the order of the cancelled one.
  expect(orders(sandbox)).toHaveLength(1)

  // Buying the same package again makes a new order.
  await press(page)
  await page.getByTestId('PACKAGE_120').click()
  await press(page)
  await answer(page, '取消')
  await seeBanner(page, '支付未成功')
  await page.goBack()
  await page.getByTestId('CHARGE_RECORD').click()
  await page.getByTestId('GO_PAY').click()
  await answer(page, '支付')
  await expect(page.getByTestId('GO_PAY')).toHaveCount(0)
  // One order was paid in the wallet and one from the list just now.
  await expect(page.getByText('已支付')).toHaveCount(2)

  // An order's page first shows what the list has.
  const orderAnswer = Promise.withResolvers<void>()
  const { faults } = ordersOf(sandbox.world)
  // The answer for the order's page is held until the promise is resolved. What is visible before
  // that, the order number included, can only come from the list; the trade number is looked for
  // after the release.
  faults.push({ path: 'wallet/order/', until: orderAnswer.promise })
  await page.getByText('微信充值').last().click()
  await expect(page.getByText('充值详情')).toBeVisible()
  await expect(page.getByText('已支付').last()).toBeVisible()
  await expect(page.getByText(orders(sandbox)[1].orderNo, { exact: true })).toBeVisible()
  orderAnswer.resolve()
  await expect(page.getByText(orders(sandbox)[1].tradeNo!)).toBeVisible()

  await changeAccount(page, sandbox, '13800000002')
  await openWallet(page, sandbox)
  // These are the second account's own 20 coins: neither the bought ones nor the two orders were
  // carried over.
  await expect(balance(page)).toHaveText('20')
  await page.getByTestId('CHARGE_RECORD').click()
  await expect(page.getByText('暂无记录')).toBeVisible()
})

test('a payment that is confirmed after the phone gave up is credited, and the next press doesn’t pay again', async ({
  page,
  sandbox,
}) => {
  await loggedIn(page, sandbox)
  // Installed before the wallet opens, so that the timers started there obey the fastForward
  // below.
  await page.clock.install()
  await openWallet(page, sandbox)
  await press(page)
  await press(page)
  await answer(page, '支付，但很久才有结果')
  // Only the page's time jumps, by 21 seconds. The app gives up waiting, while for the servers the
  // payment is still open and the balance stays at 20.
  await page.clock.fastForward(21_000)
  await seeBanner(page, '支付中')
  expect(wallets(sandbox.world).balance(MOTHER)).toBe(20)
  // The servers already have the payment, and refuse a second one.
  await press(page)
  await seeBanner(page, '支付中')

  // Now the servers' time moves on by 32 seconds, and the payment is confirmed. The next press
  // finds it: 20 + 60 = 80.
  sandbox.world.setClock(sandbox.world.now() + 32_000)
  await press(page)
  await expect(balance(page)).toHaveText('80')
  // On an array toMatchObject also compares the length, so this proves that the repeated presses
  // made no second order.
  expect(orders(sandbox)).toMatchObject([{ status: 4 }])
})

test('an order is still shown as paid when the servers learn of the payment late', async ({
  page,
  sandbox,
}) => {
  await loggedIn(page, sandbox)
  await openUnpaid(page, sandbox)
  await page.clock.install()
  await page.getByTestId('GO_PAY').click()
  await answer(page, '支付')
  await expect(page.getByText('已支付')).toBeVisible()
  const [order] = orders(sandbox)
  // The app has shown the order as paid; this puts the servers' confirmation off by an hour, so
  // that their answers lag behind what the app knows.
  order.dueAt = sandbox.world.now() + 3600_000
  const { calls } = ordersOf(sandbox.world)
  // Emptied in place, because the sandbox goes on adding to this same array; the poll below then
  // sees new requests only.
  calls.length = 0
  // Unlike fastForward, runFor fires repeating timers each time they are due. The poll after it
  // makes sure that the app has asked about this order again before the list is reopened.
  await page.clock.runFor(6000)
  await expect.poll(() => calls.some(({ path }) => path.endsWith(order.orderNo))).toBe(true)
  await page.goBack()
  await page.getByTestId('CHARGE_RECORD').click()
  await expect(page.getByText('已支付')).toBeVisible()
  await expect(page.getByTestId('GO_PAY')).toHaveCount(0)
})

test("a purchase in the App Store is credited once, even if the servers don't answer at first", async ({
  page,
  sandbox,
}) => {
  const { faults, calls } = ordersOf(sandbox.world)
  // Counts the purchases made in the store. Settling a purchase after a failed answer must not
  // raise it, which is how the test tells a retry from a second payment.
  const receipts = () => calls.filter(({ path }) => path.endsWith('store/receipts')).length
  // Has to be stored before the app opens: with it the app sells through the App Store and not
  // through WeChat.
  await withStored(page, { 'phone.system': 'ios' })
  await loggedIn(page, sandbox)
  await openWallet(page, sandbox)
  await press(page)
  // The store doesn't sell the largest package.
  await expect(page.getByTestId(/^PACKAGE_/)).toHaveCount(4)
  // One failing answer: the store has taken the payment, but the app can't tell yet whether it was
  // credited. The next press settles that same purchase, so the balance becomes 20 + 60 = 80 with
  // one receipt.
  faults.push({ path: 'cash_payment', status: 500, times: 1 })
  await press(page)
  await answer(page, '支付')
  await seeBanner(page, '支付中')
  await press(page)
  await expect(balance(page)).toHaveText('80')
  expect(receipts()).toBe(1)

  // The app ends before the answer, and settles it at its next start.
  faults.push({ path: 'cash_payment', silent: true, times: 1 })
  await press(page)
  await press(page)
  await answer(page, '支付')
  // The fault's times falls to 0 when a request meets it. Reloading earlier could end the app
  // before the servers were asked at all.
  await expect.poll(() => faults.at(-1)?.times).toBe(0)
  await page.reload()
  // The restarted app settles the purchase without a press: 80 + 60 = 140.
  await expect.poll(() => wallets(sandbox.world).balance(MOTHER), { timeout: 20_000 }).toBe(140)
  expect(receipts()).toBe(2)
  // Polled on its own, as the phone's list may be emptied a moment after the coins are credited.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('phone.purchases'))).toBe('[]')
  // Somebody who believes that the purchase failed can't pay again.
  await openWallet(page, sandbox)
  await press(page)
  await expect(page.getByTestId(/^PACKAGE_/)).toHaveCount(4)
  await press(page)
  await seeBanner(page, '已支付')
  expect(receipts()).toBe(2)
})

test("a purchase in the App Store that waits for approval or is refused by the servers isn't shown as failed", async ({
  page,
  sandbox,
}) => {
  await withStored(page, { 'phone.system': 'ios' })
  await loggedIn(page, sandbox)
  await openWallet(page, sandbox)
  await press(page)
  await press(page)
  await answer(page, '离开，不告诉应用')
  await seeBanner(page, '支付中')
  // The store hasn't told the app how the purchase ended, so the package stays pending and a
  // further press gives the same banner.
  await press(page)
  await seeBanner(page, '支付中')

  // A pending purchase blocks its own package only; this other one can still be bought.
  await page.getByTestId('PACKAGE_120').click()
  const paid = Promise.withResolvers<void>()
  // Holds the request between its arrival and its answer. In that gap the receipt is removed, so
  // that the servers no longer know it when they go on, and refuse it.
  ordersOf(sandbox.world).faults.push({ path: 'cash_payment', until: paid.promise, times: 1 })
  await press(page)
  await answer(page, '支付')
  await expect.poll(() => paymentProofs(sandbox.world).receipts.size).toBe(1)
  paymentProofs(sandbox.world).receipts.clear()
  paid.resolve()
  await seeBanner(page, '支付中')
  // The package can't be bought again until customer service has credited it.
  await press(page)
  await seeBanner(page, '支付中')
  wallets(sandbox.world).redeem(orders(sandbox)[0])
  await press(page)
  await seeBanner(page, '已支付')
  // 20 + 120 = 140: the package that still waits for approval has added nothing.
  await expect(balance(page)).toHaveText('140')
  // Once the credited order has been reported as paid, the package is on sale again, and the
  // store's dialog opens for a new purchase.
  await press(page)
  await page.getByTestId('PACKAGE_120').click()
  await press(page)
  await answer(page, '取消')
})

test('an unpaid order counts down, then is shown as cancelled', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox)
  await page.clock.install()
  await openUnpaid(page, sandbox)
  await page.getByText('微信充值').click()
  // The half hour may already have lost some seconds, so anything from 29:00 to 30:00 is accepted.
  await expect(page.getByText(/支付中 00:(30:00|29:\d\d)/)).toBeVisible()
  // 1810 seconds are ten more than the half hour. The servers' clock and the page's are moved by
  // the same amount, so that the order's state and the countdown agree.
  sandbox.world.setClock(sandbox.world.now() + 1810_000)
  await page.clock.fastForward(1810_000)
  await expect(page.getByText('已取消').last()).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('GO_PAY')).toHaveCount(0)
})

test('an empty list of spent coins is shown at once on the next visit', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox, '13800000002')
  await openWallet(page, sandbox)
  const lateAnswer = Promise.withResolvers<void>()
  // The first visit gets its answer without delay. The second one's is held until after the loop,
  // so the text seen then must come from what the first visit left behind.
  for (const until of [undefined, lateAnswer.promise]) {
    ordersOf(sandbox.world).faults.push({ path: 'wallet/trade', until, times: 1 })
    await page.getByTestId('CONSUME_RECORD').click()
    await expect(page.getByText('暂无记录')).toBeVisible()
    await page.goBack()
  }
  lateAnswer.resolve()
})

test('the period of the spent coins is chosen in two dialogs or, on an iPhone, on wheels', async ({
  page,
  sandbox,
}) => {
  const today = new Date()
  // The last day of a year: on the wheels of this year it is in the future, and today is chosen in its place.
  const longAgo = new Date(today.getFullYear() - 2, 11, 31)
  // Fills one dialog for each day, the start first and then the end. The Swedish format gives the
  // local day as year-month-day, which is what a date input takes; toISOString could give the day
  // before or after.
  const choose = async (...days: Date[]) => {
    await page.getByTestId('RANGE').click()
    for (const day of days) {
      await page.locator('input[type=date]').fill(day.toLocaleDateString('sv'))
      await answer(page, '确定')
    }
  }
  const trades = page.getByTestId(/^TRADE_/)
  await loggedIn(page, sandbox)
  await openWallet(page, sandbox)
  await page.getByTestId('CONSUME_RECORD').click()
  await expect(trades).toHaveCount(3)
  // The start lies after the end, so the choice is refused and the three entries stay.
  await choose(today, longAgo)
  await seeBanner(page, '开始时间不能晚于结束时间')
  await expect(trades).toHaveCount(3)
  await choose(longAgo, longAgo)
  await expect(page.getByText('暂无记录')).toBeVisible()

  // Takes effect without a reload: the next tap on the period opens the wheels.
  await page.evaluate(() => localStorage.setItem('phone.system', 'ios'))
  await page.getByTestId('RANGE').click()
  await page.getByRole('tab', { name: '结束时间' }).click()
  // Wheel 0 holds the year. Only the end is changed, so the start stays on the last day of the
  // year before last.
  await pick(page, 0, String(today.getFullYear()))
  await page.getByTestId('COMPLETED').click()
  const lastDay = today.toLocaleDateString('sv').replaceAll('-', '.')
  await expect(page.getByTestId('RANGE')).toHaveText(`${longAgo.getFullYear()}.12.31-${lastDay}`)
})
