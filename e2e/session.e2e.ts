/*
 * Checks how the app keeps, renews and loses a login session, and what stays on the phone
 * afterwards. Most tests start through `openWithSession`, which has the sandbox open a session of
 * a given age and puts it into the browser's storage before the app's code runs. The sandbox
 * records its requests, so the tests can count how often a session was renewed. The last two tests
 * log in by `openHome` instead, and look at what is left of the family's data.
 */
import type { Page } from '@playwright/test'
import { accounts } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { crashReports } from '../sandbox/resources/crashes.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { card, expect, openHome, seeBanner, test } from './app.ts'

/**
 * In seconds, like `age`; the clocks count milliseconds, hence the factor 1000 where one is set.
 */
const DAY = 24 * 3600

/** Opens the app on a phone where somebody logged in `age` seconds ago. */
async function openWithSession(page: Page, { world, address }: Sandbox, age: number) {
  // The sandbox's clock goes back while the session is opened, which dates it `age` seconds ago,
  // and then returns to the present. Without the second call the server would take an old session
  // for a new one.
  world.setClock(Date.now() - age * 1000)
  const session = accounts(world).open('1001')
  world.setClock(Date.now())
  const entries = {
    firstUseAppKey: '1',
    // The app takes over a session that an older version kept like this.
    token: session.token,
    uid: session.uid,
    refreshToken: session.refreshToken,
    createdAt: String(session.createdAt),
    expiredAt: String(session.expiredAt),
  }
  await page.addInitScript((given) => {
    // This script runs at every load. Without the mark, a reload would put the first session back
    // over a renewed one, or log in somebody whose session has ended.
    if (localStorage.getItem('opened')) return
    for (const [key, value] of Object.entries(given)) localStorage.setItem(key, value)
    localStorage.setItem('opened', '1')
  }, entries)
  await page.goto(address)
  return session
}

/**
 * Compares the end of the path, so whatever comes before it doesn't matter.
 */
const calls = (sandbox: Sandbox, path: string) =>
  ordersOf(sandbox.world).calls.filter((call) => call.path.endsWith(path)).length

test('a session past half of its life is renewed by one request, and the app stays logged in', async ({
  page,
  sandbox,
}) => {
  const { token } = await openWithSession(page, sandbox, 4 * DAY)
  await expect(card(page, '妈妈的吸奶器')).toBeVisible()
  // The server no longer knows the old token, so the renewal has really taken place before the
  // reload.
  await expect.poll(() => accounts(sandbox.world).bySession(token)).toBeUndefined()
  await page.reload()
  await expect(card(page, '妈妈的吸奶器')).toBeVisible()
  // Still one after the reload: the app has kept the renewed session, and doesn't renew it again.
  expect(calls(sandbox, 'user/refresh_token')).toBe(1)
  await expect(page).toHaveURL(/HomeStack/)
})

test('an expired session is kept until it can be renewed, even if the server fails at first', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: 'refresh_token', status: 503 })
  await openWithSession(page, sandbox, 8 * DAY)
  // More than one request shows that the app tries again after the 503, and it must not go to the
  // login page meanwhile.
  await expect.poll(() => calls(sandbox, 'user/refresh_token')).toBeGreaterThan(1)
  await expect(page).toHaveURL(/HomeStack/)
  // Empties the sandbox's own array, so the server works again before the button is tapped.
  faults.length = 0
  await page.getByRole('button', { name: '重试' }).click()
  await expect(card(page, '妈妈的吸奶器')).toBeVisible()
})

test('a phone whose clock is days ahead renews its session once, not before every request', async ({
  page,
  sandbox,
}) => {
  // Just the browser is five days ahead; the sandbox keeps the real time. A brand-new session
  // therefore looks five days old to the phone, which is past half of its life.
  await page.clock.install({ time: Date.now() + 5 * DAY * 1000 })
  await openWithSession(page, sandbox, 0)
  await expect(card(page, '妈妈的吸奶器')).toBeVisible()
  await page.reload()
  await expect(card(page, '妈妈的吸奶器')).toBeVisible()
  expect(calls(sandbox, 'user/refresh_token')).toBe(1)
})

test('a session that the server has ended leads to the login page, also after a restart', async ({
  page,
  sandbox,
}) => {
  ordersOf(sandbox.world).faults.push({ path: '/aep/', code: 526 })
  await openWithSession(page, sandbox, 0)
  await expect(page).toHaveURL(/Login/)
  // One request is enough to learn that the session has ended; the app must not go on asking.
  expect(calls(sandbox, 'user/active')).toBe(1)
  await page.reload()
  await expect(page).toHaveURL(/Login/)
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('the app starts with damaged storage', async ({ page, sandbox }) => {
  await page.addInitScript(() => {
    const keys = ['homes', 'deviceList', 'deviceData', 'scenes', 'deviceShare', 'appState', 'languageKey']
    // The JSON breaks off in the middle, so parsing it fails. It is written before the app's code
    // runs, for the app to meet it at the start.
    for (const key of keys) localStorage.setItem(key, '{"data":[')
  })
  await openWithSession(page, sandbox, 0)
  await expect(page).toHaveURL(/HomeStack/)
  await expect(page.locator('#splash')).toBeHidden()
})

test('when a session ends, the phone keeps none of the family’s data', async ({ page, sandbox }) => {
  const storedText = () => page.evaluate(() => JSON.stringify({ ...localStorage }))
  const family = /小满|妈妈的|A4C138/
  await openHome(page, sandbox)
  await page.getByText('小满的冲奶机').first().click()
  // The data must have been stored first, or its absence at the end would prove nothing.
  await expect.poll(storedText).toMatch(family)
  const pour = page.getByRole('button', { name: /^冲 / })
  // Waits until the panel is ready, and adds the fault only then, so that the order to pour is
  // what meets the ended session.
  await expect(pour).toBeEnabled()
  ordersOf(sandbox.world).faults.push({ path: 'device/control', code: 526 })
  await pour.click()
  await seeBanner(page, '登录已过期')
  await expect(page).toHaveURL(/Login/)
  // Longer than any store takes to save its data.
  await page.waitForTimeout(1500)
  expect(await storedText()).not.toMatch(family)
  // The panel has closed without a message.
  await expect(page.getByText('设备无响应')).toBeHidden()
  expect(await page.evaluate(() => (window as unknown as { banners: string[] }).banners)).toEqual([])
  // The times of the screens have arrived, and no error among them.
  expect(new Set(crashReports(sandbox.world).map(({ type }) => type))).toEqual(new Set(['transaction']))
})

test('an app that was deleted and installed again has none of the former family’s data', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await expect(card(page, '妈妈的吸奶器')).toBeVisible()
  // The keychain of an iPhone outlives the app, as the browser's database does here.
  await page.goto('about:blank')
  await page.addInitScript(() => {
    // Clears the storage at the first load only. The mark lasts through a reload in the same tab,
    // so what the new installation stores is kept.
    if (!sessionStorage.getItem('installed')) localStorage.clear()
    sessionStorage.setItem('installed', '1')
  })
  const { calls } = ordersOf(sandbox.world)
  const before = calls.length
  await page.goto(sandbox.address)
  await expect(page.getByTestId('AGREED')).toBeVisible()
  await expect(page).toHaveURL(/Login/)
  // Gives the app time for requests that it must not make before the terms are agreed to; checked
  // at once, the list would be empty anyway.
  await page.waitForTimeout(2000)
  expect(calls.slice(before)).toEqual([])
  await page.getByTestId('AGREED').click()
  // Agreeing must not bring the former session back: after another start the login page is still
  // there.
  await page.reload()
  await expect(page).toHaveURL(/Login/)
})
