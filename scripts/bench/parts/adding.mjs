// How quick adding an appliance is: from the add button to the list, and while a houseful of new ones reports.
import { appliances } from '../../../sandbox/appliances/appliances.ts'
import { models } from '../../../sandbox/appliances/models.ts'
import { ordersOf } from '../../../sandbox/orders.ts'
import { atHome, inStartedApps, withApp } from '../app.mjs'
import { framesInTime, middle, opening, show } from '../measure.mjs'

const ROUNDS = 2
const NEW = 50
const PUMP = '轻韵®吸奶器75系列'
const MAKER = '智能泡奶机N64'

const addButton = (page) => page.getByTestId('ADD_DEVICE_CARD')

/** Whether the whole row of an appliance is in sight. */
const isListed = (name) =>
  [...document.querySelectorAll('[data-testid=FOUND_DEVICE]')].some(
    (row) => row.textContent.includes(name) && row.getBoundingClientRect().bottom <= innerHeight,
  )

/** The share of the progress page's frames that are in time while all the new ones report once a second. */
async function progressFrames(page, { world }) {
  const all = appliances(world)
  const others = Array.from({ length: NEW }, (_, i) =>
    all.add({ mac: `C0${i.toString(16).padStart(10, '0')}`.toUpperCase(), model: models.makerN64 }),
  )
  ordersOf(world).faults.push({ path: '/router', times: 1, delay: 60_000 })
  await addButton(page).tap()
  await page.getByTestId('FOUND_DEVICE').filter({ hasText: MAKER }).first().tap()
  await page.getByTestId('WIFI_PASSWORD').fill('sleep-tight')
  await page.getByTestId('WIFI_CONFIRM').tap()
  const underWay = page.getByText('正在连接Wi-Fi...')
  await underWay.waitFor()
  let next = 0
  const reports = setInterval(() => {
    for (const listener of all.listeners) listener.presence(others[next % NEW])
    next += 1
  }, 1000 / NEW)
  const frames = await framesInTime(page)
  clearInterval(reports)
  if (!(await underWay.isVisible())) throw new Error('The appliance was added, or failed, before the end.')
  return frames
}

await withApp(async (app) => {
  const page = await atHome(app)
  await page.evaluate(() =>
    localStorage.setItem('phone.permissions', '{"location":"granted","bluetooth":"granted"}'),
  )
  const times = await inStartedApps(
    app,
    ROUNDS,
    async (visitor) => (await opening(visitor, addButton(visitor), PUMP, isListed)).took,
  )
  show('add button to an appliance in the list (most 500)', middle(times), 'ms')
  show('  the slowest of them', Math.max(...times), 'ms')
  await page.reload()
  show(
    `${NEW} new appliances report: frames in time (least 95)`,
    await progressFrames(page, app.sandbox),
    '%',
  )
})
