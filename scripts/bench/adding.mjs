// How quick adding an appliance is: from the add button to the list, and while a houseful of new ones reports.
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { models } from '../../sandbox/appliances/models.ts'
import { ordersOf } from '../../sandbox/orders.ts'
import { withApp } from './app.mjs'
import { open } from './appliances.mjs'
import { framesInTime } from './home.mjs'
import { median } from './panel.mjs'

const OPENINGS = 9
const NEW = 50
const PUMP = '轻韵®吸奶器75系列'
const MAKER = '智能泡奶机N64'

/** From the touch of the add button to the frame in which the whole row of the pump is in sight. */
async function timeToList(page) {
  await page.evaluate((name) => {
    window.listed = new Promise((resolve) => {
      const begin = () => {
        const from = performance.now()
        const look = () => {
          const rows = [...document.querySelectorAll('[data-testid=FOUND_DEVICE]')]
          const row = rows.find(({ textContent }) => textContent.includes(name))
          const isSeen = row && row.getBoundingClientRect().bottom <= innerHeight
          requestAnimationFrame(isSeen ? () => resolve(performance.now() - from) : look)
        }
        look()
      }
      addEventListener('pointerup', begin, { once: true, capture: true })
    })
  }, PUMP)
  await page.getByTestId('ADD_DEVICE_CARD').click()
  return page.evaluate(() => window.listed)
}

async function openings(page) {
  const times = []
  for (let i = 0; i < OPENINGS; i++) {
    await wait(4000)
    times.push(await timeToList(page))
    await page.reload()
  }
  return times
}

/** The share of the progress page's frames that are in time while all the new ones report once a second. */
async function progressFrames(page, { world }) {
  const all = appliances(world)
  const others = Array.from({ length: NEW }, (_, i) =>
    all.add({ mac: `C0${i.toString(16).padStart(10, '0')}`.toUpperCase(), model: models.makerN64 }),
  )
  ordersOf(world).faults.push({ path: '/router', times: 1, delay: 60_000 })
  await page.getByTestId('ADD_DEVICE_CARD').click()
  await page.getByTestId('FOUND_DEVICE').filter({ hasText: MAKER }).first().click()
  await page.getByTestId('WIFI_PASSWORD').fill('sleep-tight')
  await page.getByTestId('WIFI_CONFIRM').click()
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

export const bench = (show) =>
  withApp('adding was', async ({ browser, sandbox, uid }) => {
    const page = await open(browser, sandbox, uid, 5)
    await page.evaluate(() =>
      localStorage.setItem('phone.permissions', '{"location":"granted","bluetooth":"granted"}'),
    )
    const times = await openings(page)
    show('add button to an appliance in the list (most 500)', median(times), 'ms')
    show('  the slowest of them', Math.max(...times), 'ms')
    show(
      `${NEW} new appliances report: frames in time (least 0.95)`,
      await progressFrames(page, sandbox),
      'of 1',
    )
  })
