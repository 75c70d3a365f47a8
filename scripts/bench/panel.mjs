// How quick a panel is: from the tap on its card, and while all other appliances report.
import { setTimeout as wait } from 'node:timers/promises'
import { chromium } from '@playwright/test'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { models } from '../../sandbox/appliances/models.ts'
import { registry } from '../../sandbox/appliances/registry.ts'
import { homes } from '../../sandbox/homes.ts'
import { startSandbox } from '../../sandbox/server.ts'
import { findBrowser } from '../browser.mjs'
import { exportApp } from '../lib.mjs'
import { fill, open, report, tasksIn } from './appliances.mjs'
import { exportBarePage } from './home.mjs'

/**
 * The loop runs once more than this and drops its first round. An odd number gives the median a
 * true middle: index 4 of 9.
 */
const OPENINGS = 9
const PRESSES = 20
const CARD = '妈妈的吸奶器'

/**
 * Sorts a copy, so the caller's order stays. With an even count it takes the upper of the two
 * middle values, index 2 of 4; an empty list gives undefined.
 */
export const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

/** From the start of the navigation to the text of the least page that these tools can make. */
async function bareStart(page, address) {
  await page.goto(address, { waitUntil: 'commit' })
  return page.evaluate(
    () =>
      new Promise((resolve) => {
        // Looks first and then picks the callback for the next frame: once the text is there, the
        // time is taken when the next frame begins, so the work of drawing the text is counted.
        // The clock of the page starts with its navigation.
        const look = () =>
          requestAnimationFrame(
            document.querySelector('[data-testid=TEXT]') ? () => resolve(performance.now()) : look,
          )
        look()
      }),
  )
}

/** From the next touch to the frame that shows `text`; the page keeps it until it is asked for. */
const timeFromTouch = (page, text) =>
  page.evaluate((wanted) => {
    // The promise is kept on the window and not returned: `evaluate` would wait for it, and so for
    // a touch that comes only after this call.
    window.shown = new Promise((resolve) => {
      const begin = () => {
        const from = performance.now()
        const look = () =>
          requestAnimationFrame(
            document.body.textContent.includes(wanted) ? () => resolve(performance.now() - from) : look,
          )
        look()
      }
      // Capturing on the window starts the clock before the handlers of the page's elements run;
      // `once` leaves later touches alone.
      addEventListener('pointerup', begin, { once: true, capture: true })
    })
  }, text)

async function openings(page, bare, address, bareAddress) {
  const times = { panel: [], bare: [] }
  for (let i = 0; i <= OPENINGS; i++) {
    const bareTime = await bareStart(bare, bareAddress)
    await page.goto(address)
    const card = page.getByText(CARD, { exact: true }).first()
    await card.waitFor()
    await wait(4000)
    // Has to be set up before the click, whose `pointerup` starts the clock.
    await timeFromTouch(page, '轻一点')
    await card.click()
    const time = await page.evaluate(() => window.shown)
    // The first ones fill the browser's caches.
    if (i) {
      times.panel.push(time)
      times.bare.push(bareTime)
    }
  }
  return { panel: median(times.panel), bare: median(times.bare) }
}

/** How long a press on the panel and a change at the pump take to be seen there. */
async function changes(page, all, pump) {
  const times = { press: [], report: [] }
  for (let i = 0; i < PRESSES; i++) {
    // Even rounds go up to 档位 4 and odd ones back to 档位 3, so the awaited text is new each time.
    // This relies on a start at 3: text that is there already would count as shown at once.
    await timeFromTouch(page, i % 2 ? '档位 3' : '档位 4')
    await page.getByTestId(i % 2 ? '轻一点' : '强一点').click()
    times.press.push(await page.evaluate(() => window.shown))

    // Falls from 90 to 71 over the twenty rounds, so no earlier round has put the same text on the
    // page.
    const battery = 90 - i
    // Not awaited yet: the page has to be looking before the change is made below, and waiting
    // here would block that change. Both ends use `Date.now()`, since `performance.now()` counts
    // from another origin in Node than in the page.
    const seen = page.evaluate(
      (wanted) =>
        new Promise((resolve) => {
          const look = () =>
            requestAnimationFrame(
              document.body.textContent.includes(wanted) ? () => resolve(Date.now()) : look,
            )
          look()
        }),
      `${battery}%`,
    )
    await wait(60)
    const begin = Date.now()
    all.set(pump, { battery_percentage: battery })
    times.report.push((await seen) - begin)
    await wait(200)
  }
  return times
}

/** Two hundred appliances, the new ones in another home than the pump. */
function fillOtherHome(world, uid) {
  const { all } = fill(world)
  // Skips the first home that the account owns, so there must be a second one, with at least one
  // room.
  const [, other] = homes(world)
    .of(uid)
    .filter(({ owner }) => owner === uid)
  for (const appliance of all.of(uid).filter(({ mac }) => mac.startsWith('B0'))) {
    Object.assign(registry(world).place(uid, appliance), { homeId: other.id, roomId: other.rooms[0].id })
  }
  homes(world).settle()
}

export async function bench(show) {
  const built = await exportApp('web')
  const bareBuilt = await exportBarePage()
  const { path, reason } = await findBrowser()
  if (built.code !== 0 || !path) return console.log(`No panel was measured: ${reason ?? built.output}`)
  const sandbox = await startSandbox({ webRoot: built.folder })
  const bareServer = await startSandbox({ webRoot: bareBuilt.folder })
  const browser = await chromium.launch({ executablePath: path })
  try {
    const all = appliances(sandbox.world)
    const pump = [...all.all.values()].find(({ model }) => model === models.pumpR86)
    const uid = pump.owner
    all.set(pump, { power_status: true, start_status: true, work_mode: 2, level_2: 300, level_3: 300 })
    const page = await open(browser, sandbox, uid, 5)
    const bare = await browser.newPage({ viewport: page.viewportSize() })
    const times = await openings(page, bare, sandbox.address, bareServer.address)
    await bare.close()
    show('tap on a card to its panel (most 0.5)', times.panel / times.bare, 'bare pages')
    show('  that is', times.panel, `ms beside ${times.bare.toFixed(0)} ms`)

    // The appliances are added while no page is open, so the next page has all of them from its
    // start.
    await page.close()
    fillOtherHome(sandbox.world, uid)
    const full = await open(browser, sandbox, uid)
    await full.getByText(CARD, { exact: true }).first().click()
    await wait(8000)
    await browser.startTracing(full, { categories: ['toplevel'] })
    await report(all, uid, 8)
    const tasks = tasksIn(await browser.stopTracing())
    // Apart from that: the tools that press and look take time of the page, too.
    const reports = report(all, uid, 14)
    const { press, report: heard } = await changes(full, all, pump)
    // The reports run alongside the presses; waiting for them here keeps them from going on after
    // the browser and the servers are closed.
    await reports
    show('panel open, 1000 reports/s: longest task (most 50)', Math.max(...tasks), 'ms')
    show('  a press is seen after (most 150)', Math.max(...press), 'ms')
    show('  what the pump tells is seen after (most 150)', Math.max(...heard), 'ms')
  } finally {
    await browser.close()
    await Promise.all([sandbox.close(), bareServer.close()])
  }
}
