// How quick the corner for the account and its settings is while no server answers.
import { setTimeout as wait } from 'node:timers/promises'
import { ordersOf } from '../../sandbox/orders.ts'
import { withApp } from './app.mjs'
import { atHome, middle, opening } from './home.mjs'

const OPENINGS = 8

/** Each row with what its page shows last. */
const ROWS = [
  ['ACCOUNT', '[data-testid=LOG_OUT]'],
  ['MY_SCREEN_FAMILY_MANAGE', '[data-testid=AddHome]'],
  ['MY_SCREEN_DEVICE_MANAGE', '[data-testid^=CARD_]'],
  ['MY_SCREEN_MORE_SETTINGS', '[data-testid=AI_ASSISTANT]'],
  ['MY_SCREEN_USAGE_TIPS', '[data-testid=PRODUCT_HELP]'],
  ['ABOUT_US', '[data-testid=CHECK_UPGRADE]'],
]

/** A start of its own for each: a page is slowest when it opens for the first time. */
async function openRow(page, { address, world }, row, shown) {
  const { faults } = ordersOf(world)
  faults.length = 0
  await page.goto(address)
  const tab = page.getByTestId('MY_TAB_BUTTON')
  await tab.waitFor()
  // The files of the other pages are read ahead.
  await wait(6000)
  faults.push({ path: '/', silent: true })
  const toTab = await opening(page, tab, '[data-testid=ABOUT_US]')
  await wait(1000)
  // A page that waits for a server would never be there.
  const never = wait(10_000).then(() => ({ from: 0, to: Number.POSITIVE_INFINITY }))
  const toPage = await Promise.race([opening(page, page.getByTestId(row), shown), never])
  return [toTab, toPage].map(({ from, to }) => to - from)
}

export const bench = (show) =>
  withApp('pages of the account were', async ({ browser, sandbox, uid }) => {
    const page = await atHome(browser, sandbox, uid)
    const tabs = []
    const pages = []
    for (const [row, shown] of ROWS) {
      const times = []
      for (let i = 0; i < OPENINGS; i++) {
        const [toTab, toPage] = await openRow(page, sandbox, row, shown)
        tabs.push(toTab)
        times.push(toPage)
      }
      pages.push([row, middle(times)])
    }
    show('the tab of the account, silent servers (most 100)', middle(tabs), 'ms')
    for (const [row, time] of pages) show(`  ${row} (most 100)`, time, 'ms')
  })
