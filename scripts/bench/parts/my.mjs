// How quickly the tab of the account and the pages behind it open while no server answers.
import { setTimeout as wait } from 'node:timers/promises'
import { ordersOf } from '../../../sandbox/orders.ts'
import { atHome, inStartedApps, withApp } from '../app.mjs'
import { middle, opening, show } from '../measure.mjs'

const ROUNDS = 4

/** The rows of the tab, each with the last thing that its page shows. */
const ROWS = [
  ['ACCOUNT', '[data-testid=LOG_OUT]'],
  ['MY_SCREEN_FAMILY_MANAGE', '[data-testid=AddHome]'],
  ['MY_SCREEN_DEVICE_MANAGE', '[data-testid^=CARD_]'],
  ['MY_SCREEN_MORE_SETTINGS', '[data-testid=AI_ASSISTANT]'],
  ['MY_SCREEN_USAGE_TIPS', '[data-testid=PRODUCT_HELP]'],
  ['ABOUT_US', '[data-testid=CHECK_UPGRADE]'],
]

await withApp(async (app) => {
  await atHome(app)
  const { faults } = ordersOf(app.sandbox.world)
  const openRow = async (page, i) => {
    faults[0] = { path: '/', silent: true }
    const tab = await opening(page, page.getByTestId('MY_TAB_BUTTON'), '[data-testid=ABOUT_US]')
    await wait(500)
    const [row, shown] = ROWS[i]
    // A page that waits for a server would never open.
    const never = wait(10_000).then(() => ({ took: Number.POSITIVE_INFINITY }))
    const { took } = await Promise.race([opening(page, page.getByTestId(row), shown), never])
    return { row, took, tab: tab.took }
  }
  const start = (page) => {
    faults.length = 0
    return page.goto(app.sandbox.address)
  }
  const times = await inStartedApps(app, ROUNDS, openRow, start)
  show('the tab of the account, silent servers (most 100)', middle(times.map(({ tab }) => tab)), 'ms')
  for (const [row] of ROWS) {
    const own = times.filter((time) => time.row === row)
    show(`  ${row} (most 100)`, middle(own.map(({ took }) => took)), 'ms')
  }
})
