/*
 * Checks that a running appliance can be stopped whatever else the app is busy with: a window that
 * wants to come up, a page that waits for an answer, a failed command, silent servers or a loading
 * box. Most tests put an appliance to work in the sandbox first, open its panel and press the
 * button that stops it. Success is read from the appliance's points in the sandbox, so a button
 * that only changes its look doesn't pass. Short timeouts on the clicks make a covered or locked
 * button fail quickly.
 */
import type { Locator, Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { releases } from '../sandbox/resources/releases.ts'
import { terms } from '../sandbox/resources/terms.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { applianceOf, card, expect, openHome, openTab, seeBanner, test, withPanel } from './app.ts'

const PUMP = '妈妈的吸奶器'

/**
 * One entry of the table below. `cause` brings the event about, in the page or in the sandbox's
 * world, and `windowOf` finds what the app must show for it once the panel is closed.
 */
interface Interruption {
  /** Path of the request whose answer makes the app show it. */
  request?: string
  cause: (page: Page, sandbox: Sandbox) => unknown
  windowOf: (page: Page) => Locator
}

/**
 * Returns a function, because the table is built before any test has a page.
 */
const window = (text: string) => (page: Page) => page.getByRole('dialog').getByText(text).first()

/** Windows that can come up at any time. */
const INTERRUPTIONS: Record<string, Interruption> = {
  'a lost network': {
    // Only the Internet is lost: Playwright's `setOffline` would hold back Bluetooth, too.
    cause: (page) =>
      page.evaluate(() => {
        // The event alone would not do for code that reads `navigator.onLine`, so the property is
        // overridden first and the event is sent after it.
        Object.defineProperty(navigator, 'onLine', { value: false })
        dispatchEvent(new Event('offline'))
      }),
    windowOf: window('网络未连接'),
  },
  'a required update': {
    request: 'app/upgrade/check',
    cause: (_, { world }) => releases(world).publish('google', { version: '9.0.0', force_update: true }),
    windowOf: window('发现新版本'),
  },
  'new terms': {
    request: 'app/users/terms',
    cause: (_, { world }) => {
      terms(world).version = '2.0'
    },
    windowOf: window('个人信息保护提示'),
  },
  'the end of the session': {
    // Needs no `request`: the fault meets whichever matching call the app makes next, and the ones
    // after it.
    cause: (_, { world }) => ordersOf(world).faults.push({ path: '/aep/', code: 505 }),
    windowOf: (page) => page.getByTestId('CODE_BUTTON'),
  },
}

for (const [what, { request, cause, windowOf }] of Object.entries(INTERRUPTIONS)) {
  test(`${what} waits until the pump’s panel is closed`, async ({ page, sandbox }) => {
    const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
    all.set(pump, { power_status: true, start_status: true, work_mode: 2 })
    const answer = Promise.withResolvers<void>()
    // Held from before the start of the app until the panel is open and the cause has happened.
    // Otherwise the answer could arrive on the home, where the window may come up at once.
    if (request) ordersOf(sandbox.world).faults.push({ path: request, until: answer.promise })
    await openHome(page, sandbox)
    await card(page, PUMP).click()
    await expect(page.getByText('正在吸奶')).toBeVisible()
    await cause(page, sandbox)
    answer.resolve()
    // Long enough for the requests that the app repeats every few seconds.
    await page.waitForTimeout(5000)
    // A window over the panel would catch this click, and the test would fail after one second.
    await page.getByTestId('暂停').click({ timeout: 1000 })
    await expect.poll(() => pump.points.start_status).toBe(false)
    await page.getByTestId('返回').click()
    await expect(windowOf(page)).toBeVisible()
  })
}

test('a page that waits for an answer can be left to use the pump', async ({ page, sandbox }) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.set(pump, { power_status: true, start_status: true, work_mode: 2 })
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_FAMILY_MANAGE').click()
  await page.getByRole('button', { name: /^小满的家/ }).click()
  // The invitation's code never arrives, so the progress bar stays until the person leaves.
  ordersOf(sandbox.world).faults.push({ path: 'share_code', silent: true })
  const invite = page.getByTestId('ADD_MEMBER')
  await invite.click()
  await page.getByTestId('COPY').click()
  const waits = page.getByRole('progressbar')
  await expect(waits).toBeVisible()
  // While the page waits, its button must not take a second press: the click has to fail.
  await expect(invite.click({ timeout: 500 })).rejects.toThrow()
  // Two steps lead back, from the home's page to the list of homes and from there to MY, where the
  // tabs can be reached. The short limits show that neither step waits for the missing answer.
  for (const _ of [1, 2]) {
    await page.getByRole('button', { name: '返回' }).last().click({ timeout: 2000 })
    await expect(waits).toBeHidden({ timeout: 1000 })
  }
  await openTab(page, 'HOME')
  await card(page, PUMP).click()
  await page.getByTestId('暂停').click()
  await expect.poll(() => pump.points.start_status).toBe(false)
})

test('a pause that didn’t reach the pump can be pressed again at once', async ({ page, sandbox }) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.set(pump, { power_status: true, start_status: true, work_mode: 2 })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await expect(page.getByText('正在吸奶')).toBeVisible()
  // Only the first command fails. The second press has one second to get through, so the button
  // may not stay locked after the failure.
  ordersOf(sandbox.world).faults.push({ path: 'sdk/sendDp', code: 8201, times: 1 })
  await page.getByTestId('暂停').click()
  await seeBanner(page, '设备无响应')
  await page.getByTestId('暂停').click({ timeout: 1000 })
  await expect.poll(() => pump.points.start_status).toBe(false)
})

test('a formula maker that pours can be stopped at once while the servers leave everything else unanswered', async ({
  page,
  sandbox,
}) => {
  const { world, address } = sandbox
  const { all, appliance: maker } = applianceOf(sandbox, models.makerN75)
  all.set(maker, { switch: true, wateryield: 500, temp_set: 95 })
  await openHome(page, sandbox)
  await card(page, '小满的冲奶机').click()
  await expect(page.getByRole('button', { name: '冲 500 ml' })).toBeEnabled()
  // Leaves the app after a complete visit, so that the phone has a session and the appliances
  // stored. The second start depends on them, as the servers are silent by then.
  await page.goto('about:blank')

  // After four days the session has to be renewed, too.
  const later = Date.now() + 4 * 24 * 3600_000
  // The sandbox, its appliances and the browser all move to the same moment. The pour starts only
  // after the jump, so the four days don't count towards it.
  world.setClock(later)
  all.clock.catchUp()
  await page.clock.install({ time: later })
  all.press(maker, 'pour')
  for (const path of ['/aep/', '/openApi/', '/app/', '/parties/']) {
    ordersOf(world).faults.push({ path, silent: true })
  }
  await page.goto(address)
  await card(page, '小满的冲奶机').click()
  await page.getByRole('button', { name: '停止' }).click()
  // Three seconds is the limit for the stop, however many requests are still waiting.
  await expect.poll(() => maker.points.water_output, { timeout: 3000 }).toBe(false)
})

for (const route of ['TemplateScreen', 'SubTemplateScreen']) {
  test(`an appliance can be stopped while its ${route} shows the loading box`, async ({ page, sandbox }) => {
    const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
    all.set(pump, { power_status: true, start_status: true, work_mode: 2 })
    // Replaces the pump's panel with a tiny one that has a single text, `stop`. When it is mounted
    // it looks at the current route: on the one under test it shows the loading box, on another it
    // goes on to the sub-template. For SubTemplateScreen the first panel therefore only opens the
    // second, and that one shows the box.
    await withPanel(
      page,
      'com.tavemi.6453w',
      `({ default: ({ screenProps: { appNavigation, callService, device } }) => {
        const { __quenmarSuperAppEnv__React: React, __quenmarSuperAppEnv__ReactNative: { Text } } = globalThis
        React.useEffect(() => {
          if (appNavigation.getState().routes.at(-1).name === '${route}') callService('toast', 'loading')
          else callService('goSubTemplate', device)
        }, [])
        const onPress = () => callService('sendCmd', { start_status: false })
        return React.createElement(Text, { onPress, style: { margin: 99 } }, 'stop')
      } })`,
    )
    await openHome(page, sandbox)
    await card(page, PUMP).click()
    await expect(page.getByRole('progressbar')).toBeVisible()
    // The click and the check are repeated together, since the point may change a moment after the
    // press. Another press merely sends `start_status: false` again.
    await expect(async () => {
      await page.getByText('stop', { exact: true }).last().click({ timeout: 1000 })
      expect(pump.points.start_status).toBe(false)
    }).toPass()
  })
}
