/*
 * Covers the start of the app: consent at the first start, the tabs and language of somebody
 * logged in, and page files that fail to load. Requests are observed through the sandbox's `calls`
 * and the browser's own events, and failures are made with routes in the browser.
 */
import { ordersOf } from '../sandbox/orders.ts'
import { expect, loggedIn, test } from './app.ts'

test('a first start asks for consent, and sends nothing before it', async ({ page, sandbox }) => {
  const { calls } = ordersOf(sandbox.world)
  // The device SDK opens a WebSocket.
  const lines = page.waitForEvent('websocket')
  await page.goto(sandbox.address)
  await expect(page.locator('#splash')).toBeHidden()
  await expect(page.getByTestId('AGREED')).toBeVisible()
  // `race` settles with the first entry that is already settled: a socket opened by now wins,
  // otherwise the plain 'none' does, without waiting.
  expect([calls, await Promise.race([lines, 'none'])]).toEqual([[], 'none'])
  await page.getByTestId('AGREED').click()
  await expect(page.getByTestId('AGREED')).toBeHidden()
  await lines
  await page.reload()
  await expect(page.locator('#splash')).toBeHidden()
  await expect(page.getByTestId('AGREED')).toBeHidden()
})

test('somebody who is logged in sees the four tabs, in the chosen language', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox)
  // Listens before the page is opened, as the request may go out during the start.
  const active = page.waitForResponse('**/aep/app/user/active')
  await page.goto(sandbox.address)
  const tabs = page.getByRole('tab')
  await expect(tabs).toHaveText(['首页', '发现', '商城', '我的'])
  expect(await (await active).json()).toMatchObject({ code: 200 })

  await tabs.nth(3).click()
  await expect(page).toHaveURL(/\/My$/)
  await tabs.nth(0).click()
  await page.evaluate(() => localStorage.setItem('languageKey', 'de'))
  await page.reload()
  await expect(tabs.nth(0)).not.toHaveText('首页')
})

test('a page whose file couldn’t be loaded opens at the next tap; after a new release the app restarts', async ({
  page,
  sandbox,
}) => {
  await loggedIn(page, sandbox)
  const files = '**/_expo/static/js/web/pages-*.js'
  await page.route(files, (route) => route.abort())
  await page.goto(sandbox.address)
  const my = page.getByRole('tab').nth(3)
  await my.click()
  await expect(page.getByText('加载数据失败，请重试')).toBeVisible()
  // The failed tap leaves the address where it was.
  await expect(page).toHaveURL(/\/HomeStack$/)
  await page.unroute(files)
  await my.click()
  await expect(page).toHaveURL(/\/My$/)

  // The server has another build by now, without the files of the former one.
  await page.route(files, (route) => route.fulfill({ status: 404 }))
  await page.reload()
  // Answers a full load of this address. Changing tabs inside the app asks for no document, so the
  // new text proves a restart.
  await page.route(/\/HomeStack$/, (route) =>
    route.fulfill({ contentType: 'text/html', body: '<script src="/new.js"></script><p>new build</p>' }),
  )
  await my.click()
  await expect(page.getByText('new build')).toBeVisible()
})
