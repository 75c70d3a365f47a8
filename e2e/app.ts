import { resolve } from 'node:path'
import {
  type Browser,
  type BrowserContext,
  test as base,
  expect,
  type Locator,
  type Page,
} from '@playwright/test'
import { strToU8, zipSync } from 'fflate'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import type { Model } from '../sandbox/appliances/appliance.ts'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { registry } from '../sandbox/appliances/registry.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf, type Trouble } from '../sandbox/orders.ts'
import { signature } from '../sandbox/panels/build.ts'
import { codes } from '../sandbox/resources/codes.ts'
import { terms } from '../sandbox/resources/terms.ts'
import { type Sandbox, startSandbox } from '../sandbox/server.ts'

/** Every worker has a sandbox of its own; every flow begins in a new world. */
export const test = base.extend<{ sandbox: Sandbox }, { server: Sandbox }>({
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright asks for the pattern
    async ({}, use) => {
      const server = await startSandbox({
        webRoot: resolve(import.meta.dirname, '..', process.env.APP_CACHE ?? '.cache', 'web'),
      })
      await use(server)
      await server.close()
    },
    { scope: 'worker' },
  ],
  sandbox: async ({ server }, use) => {
    server.reset()
    await use(server)
    // A page that stays open would call the servers of the next flow.
    for (const phone of otherPhones.splice(0)) await phone.close()
  },
  // Notes all banners, since one leaves after two seconds, and a busy machine may look for it too late.
  context: async ({ context }, use) => {
    await context.addInitScript(noteBanners)
    await use(context)
  },
  baseURL: async ({ server }, use) => use(server.address),
})

const noteBanners = () => {
  const seen: string[] = []
  let last: Element | null = null
  Object.assign(window, { banners: seen })
  new MutationObserver(() => {
    const banner = document.querySelector('[data-testid=TOAST]')
    if (banner && banner !== last) seen.push(banner.textContent ?? '')
    last = banner
  }).observe(document, { childList: true, subtree: true })
}

const otherPhones: BrowserContext[] = []

/** A second phone, which is closed at the end of the flow. */
export async function anotherPhone(browser: Browser) {
  const context = await browser.newContext()
  otherPhones.push(context)
  await context.addInitScript(noteBanners)
  return context.newPage()
}

/** Sets the phone and the servers to noon, so that the whole flow happens on one day. */
export async function atNoon(page: Page, { world }: Sandbox) {
  const noon = new Date().setHours(12, 0)
  world.setClock(noon)
  await page.clock.install({ time: noon })
}

/** Stops the phone's clock, so many milliseconds from now. */
export const stopClock = (page: Page, ahead = 1) =>
  expect(async () => {
    // On a busy machine that moment may be over by now. Then the failed call has stopped the clock, and the next try
    // succeeds.
    await page.clock.pauseAt(await page.evaluate((wait) => Date.now() + wait, ahead))
  }).toPass()

/** Waits for a banner with this text. Later calls only look at banners that came after it. */
export const seeBanner = (page: Page, text: string) =>
  expect
    .poll(() =>
      page.evaluate((wanted) => {
        const { banners } = window as unknown as { banners: string[] }
        const at = banners.findIndex((banner) => banner.includes(wanted))
        if (at >= 0) banners.splice(0, at + 1)
        return at >= 0 ? wanted : banners
      }, text),
    )
    .toBe(text)

/** Whether a banner with this text has come since the last one that `seeBanner` has found. */
export const hadBanner = (page: Page, text: string) =>
  page.evaluate(
    (wanted) => (window as unknown as { banners: string[] }).banners.some((one) => one.includes(wanted)),
    text,
  )

/** Stores entries on the phone before the app's next start. */
export const withStored = (page: Page, entries: Record<string, string>) =>
  page.addInitScript((kept) => {
    if (window !== top) return
    // Only when the page is first loaded: a reload keeps what the app has stored since.
    const mark = `prepared ${Object.keys(kept)}`
    if (sessionStorage.getItem(mark)) return
    sessionStorage.setItem(mark, '1')
    for (const [key, value] of Object.entries(kept)) localStorage.setItem(key, value)
  }, entries)

/** Switches on what the configuration leaves off: widgets, voice platforms, dark mode. */
export const withAllFeatures = (page: Page) => withStored(page, { 'phone.allFeatures': '1' })

/** Lets the app start with the terms agreed to and somebody logged in. */
export async function loggedIn(page: Page, { world }: Sandbox, phone = DEMO_PHONE) {
  const people = accounts(world)
  const { uid = '' } = people.byPhone(phone) ?? {}
  const { token, refreshToken, createdAt, expiredAt } = people.open(uid)
  terms(world).agreedVersions.set(uid, terms(world).version)
  const record = { token, uid, refreshToken, createdAt: `${createdAt}`, expiredAt: `${expiredAt}` }
  await withStored(page, { firstUseAppKey: '1', ...record })
}

/** Opens the app's first page with somebody logged in. */
export async function openHome(page: Page, sandbox: Sandbox, phone?: string) {
  await loggedIn(page, sandbox, phone)
  await page.goto(sandbox.address)
}

export const openTab = (page: Page, tab: 'HOME' | 'COMMUNITY' | 'STORE' | 'MY') =>
  page.getByTestId(`${tab}_TAB_BUTTON`).click()

/** Opens one of the home's shortcuts, which move down under the finger while the home fills for the first time. */
export async function openShortcut(page: Page, name: string) {
  const home = /\/(Main|HomeStack)?$/
  await expect(async () => {
    if (home.test(page.url())) await page.getByRole('button', { name, exact: true }).click({ timeout: 5000 })
    await expect(page).not.toHaveURL(home, { timeout: 2000 })
  }).toPass()
}

/** An appliance's card on the home; a touch opens the appliance. */
export const card = (page: Page, name: string) => page.locator('[data-testid^=SWITCH_]', { hasText: name })

/** The first appliance of a model, and `all`, with which a flow presses its buttons or takes it out of reach. */
export function applianceOf({ world }: Sandbox, model: Model) {
  const all = appliances(world)
  return { all, appliance: [...all.all.values()].find((entry) => entry.model === model)! }
}

/** Names of the appliances that the server has in a room of the first home; undefined without such a room. */
export function inRoom({ world }: Sandbox, name: string) {
  const home = homes(world).get(1)!
  const room = home.rooms.find((one) => one.name === name)
  return (
    room &&
    homes(world)
      .contents(home, room)
      .map((one) => registry(world).place(home.owner, one).name)
  )
}

/** Turns a wheel of the open sheet, or of a page with wheels of its own, to the row with this text. */
export const pick = (page: Page, wheel: number, text: string, name = 'WHEEL') =>
  turn(page, page.getByTestId(`${name}_${wheel}`).last(), text)

/** Ticks the working days on the page of a scene's days, where today may be ticked already. */
export async function pickWorkingDays(page: Page) {
  for (const day of '日一二三四五六') {
    const row = page.getByRole('checkbox', { name: `周${day}` })
    if ((await row.getAttribute('aria-checked')) !== String(!'日六'.includes(day))) await row.click()
  }
}

/** An entry of the app's storage. Stores save theirs half a second after a change. */
export const readStored = (page: Page, name: string) =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '{}'), name)

/** Opens a link of the app's, as another app would. */
export const openLink = (page: Page, link: string) =>
  page.evaluate((address) => {
    location.hash = `link=${encodeURIComponent(address)}`
  }, link)

/** Leaves the app for a moment and returns to it. */
export const returnToApp = (page: Page) =>
  page.evaluate(() => {
    for (const event of ['pagehide', 'pageshow']) window.dispatchEvent(new Event(event))
  })

/** Spoils the answers to all questions for the appliances' states. */
export const hideStates = ({ world }: Sandbox, trouble: Trouble) => {
  for (const path of ['sdk/getDp', 'device/issueFindStatus', 'device/status']) {
    ordersOf(world).faults.push({ path, ...trouble })
  }
}

/** Replaces a product's panel by one of the flow's: `panel` is an expression with the component under `default`. */
export const withPanel = (page: Page, product: string, panel: string) =>
  page.route(`**/templates/${product}/*`, (route) => {
    const [id, file] = new URL(route.request().url()).pathname.split('/').slice(2)
    const archive = zipSync({ [id]: { 'panel.js': strToU8(panel) } }, { mtime: '2026-01-01' })
    const body = file.endsWith('.sig') ? signature(file.slice(0, -4), archive) : Buffer.from(archive)
    return route.fulfill({ body })
  })

/** Replaces a product's panel by one that calls the app for the flow: see `ask`. */
export const withCaller = (page: Page, product: string) =>
  withPanel(
    page,
    product,
    `({ default: ({ screenProps }) => {
      globalThis.ask = screenProps.callService
      return null
    } })`,
  )

/** Calls a function of the app as panels do, once the panel of `withCaller` is open. */
export async function ask(page: Page, name: string, ...given: unknown[]): Promise<any> {
  await page.waitForFunction(() => 'ask' in window)
  return page.evaluate((call) => (window as any).ask(...call), [name, ...given])
}

/** Opens an appliance's panel that can open any page; returns the function for that. */
export async function withAnyPage(page: Page, sandbox: Sandbox) {
  await withPanel(
    page,
    'com.tavemi.6453w',
    `({ default: ({ screenProps }) => {
      globalThis.openPage = (page) => screenProps.appNavigation.navigate(...page)
      return null
    } })`,
  )
  await openHome(page, sandbox)
  await card(page, '妈妈的吸奶器').click()
  await page.waitForFunction(() => 'openPage' in window)
  return (...wanted: [name: string, params?: object]) =>
    page.evaluate((opened) => (window as any).openPage(opened), wanted)
}

/** Opens the page of shared components, which needs no account. */
export async function openComponents(page: Page, { address }: Sandbox) {
  await withStored(page, { firstUseAppKey: '1' })
  await page.goto(`${address}/ComponentPage`)
}

/** Requests a log-in code and types it, or a wrong one. */
export async function logIn(page: Page, { world }: Sandbox, phone: string, wrong = false) {
  await page.getByTestId('ACCOUNT').fill(phone)
  await page.getByTestId('CODE_BUTTON').click()
  await expect.poll(() => codes(world).last(`+86${phone}`)).toBeTruthy()
  const { code } = codes(world).last(`+86${phone}`)!
  await page.getByTestId('CODE').fill(wrong ? (code === '1234' ? '4321' : '1234') : code)
}

/** Logs the first family's mother out, and somebody else in on her phone. */
export async function changeAccount(page: Page, sandbox: Sandbox, phone: string) {
  await page.goto(sandbox.address)
  await openTab(page, 'MY')
  await page.getByText('小满妈妈').click()
  await page.getByTestId('LOG_OUT').click()
  await page.getByText('确定', { exact: true }).click()
  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, phone)
  await expect(page).toHaveURL(/HomeStack/)
}

/** Waits until the page takes touches: one that has just come to the front ignores them. */
const takesTouches = (page: Page) => expect(page.getByTestId('TAP_GUARD')).toHaveCount(0)

async function finger(page: Page) {
  await takesTouches(page)
  return page.context().newCDPSession(page)
}

/** A panel that is a web page, once it takes touches: a click into an iframe doesn't wait for that. */
export async function webPanel(page: Page) {
  const panel = page.frameLocator('iframe')
  await panel.getByRole('button').first().waitFor()
  await takesTouches(page)
  return panel
}

/**
 * Touches something for `rest` milliseconds, so many times. With a `radius` the finger is as broad as a thumb: a
 * browser then looks for the nearest control.
 */
export async function tap(
  page: Page,
  target: Locator,
  { rest = 80, times = 1, radius = 1, pause = (time: number) => page.waitForTimeout(time) } = {},
) {
  const touch = await finger(page)
  const { x, y, width, height } = (await target.boundingBox())!
  const send = (
    type: 'touchStart' | 'touchEnd',
    touchPoints: { x: number; y: number; radiusX: number; radiusY: number }[],
  ) => touch.send('Input.dispatchTouchEvent', { type, touchPoints })
  for (let i = 0; i < times; i++) {
    await send('touchStart', [{ x: x + width / 2, y: y + height / 2, radiusX: radius, radiusY: radius }])
    await pause(rest)
    await send('touchEnd', [])
    await pause(120)
  }
}

/** Moves a finger on the screen, where it stays until the returned function lifts it. */
export async function drag(page: Page, x: number, from: number, to: number, aside = 0) {
  const touch = await finger(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', part?: number) =>
    touch.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: part === undefined ? [] : [{ x: x + aside * part, y: from + (to - from) * part }],
    })
  await send('touchStart', 0)
  for (let step = 1; step <= 8; step++) {
    await send('touchMove', step / 8)
    await page.waitForTimeout(16)
  }
  return () => send('touchEnd')
}

/** Swipes a row to the left, and presses the button that this uncovers. */
export async function uncover(page: Page, row: Locator, button: Locator) {
  await expect(async () => {
    const { x, y } = (await row.boundingBox())!
    await (await drag(page, x + 250, y + 30, y + 30, -160))()
    await button.click({ trial: true, timeout: 2000 })
  }).toPass()
  await button.click()
}

/** Drags a wheel until the row with this text is in sight, and taps on it. */
export async function turn(page: Page, wheel: Locator, text: string) {
  const row = wheel.getByText(text, { exact: true })
  await takesTouches(page)
  for (;;) {
    const { x, y, width, height } = (await wheel.boundingBox())!
    const middle = y + height / 2
    const [away, rowHeight] = await row.evaluate((element, from) => {
      const { top, bottom } = element.getBoundingClientRect()
      return [(top + bottom) / 2 - from, (element as HTMLElement).offsetHeight]
    }, middle)
    const rows = away / rowHeight
    if (Math.abs(rows - Math.round(rows)) > 0.05) {
      // The wheel still turns.
      await page.waitForTimeout(50)
    } else if (Math.abs(away) <= (height - rowHeight) / 2) {
      return tap(page, row)
    } else {
      const to = Math.min(Math.max(middle - away, 10), page.viewportSize()!.height - 10)
      const lift = await drag(page, x + width / 2, middle, to)
      // After a rest before it is lifted, a finger gives the wheel no last push.
      await page.waitForTimeout(100)
      await lift()
    }
  }
}

/** Opens the page with all scenes of the home. */
export async function openScenes(page: Page, sandbox: Sandbox, phone?: string) {
  await loggedIn(page, sandbox, phone)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Scenes: whole home').click()
}

export { expect }
