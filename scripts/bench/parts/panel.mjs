// How quick a panel is: from the tap on its card, and while all other appliances report.
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../../../sandbox/appliances/appliances.ts'
import { models } from '../../../sandbox/appliances/models.ts'
import { addAppliances, atHome, inStartedApps, ownHomes, readAhead, withApp } from '../app.mjs'
import { opening, show, showBeside, startTime, threadTime, whileReporting } from '../measure.mjs'

const ROUNDS = 2
const PRESSES = 12
const REPORTS_A_SECOND = 1000
const SOFTER = '轻一点'
const STRONGER = '强一点'

/**
 * The first match is taken because Playwright refuses to tap a locator that fits several elements.
 */
const card = (page) => page.getByText('妈妈的吸奶器', { exact: true }).first()

const isShown = (text) => document.body.textContent.includes(text)

/** Milliseconds until the panel shows a press on it, and a change at the pump. */
async function changes(page, all, pump) {
  const times = { press: [], report: [] }
  for (let i = 0; i < PRESSES; i++) {
    // Even rounds press stronger and odd ones softer, so the level goes 4, 3, 4, 3. The pump must
    // be at 3 beforehand: at 4, the first text would already be there before the press.
    const [button, level] = i % 2 ? [SOFTER, '档位 3'] : [STRONGER, '档位 4']
    times.press.push((await opening(page, page.getByTestId(button), level, isShown)).took)

    // Falls from 90 to 79 in 12 rounds, so a text left from an earlier round cannot pass for the
    // new report.
    const battery = 90 - i
    // Not awaited yet, so that the page is already looking when the report comes. The `&&` returns
    // the page's own clock at the moment of the find, which leaves out the way back to Node.
    const seen = page.waitForFunction(
      (text) => document.body.textContent.includes(text) && Date.now(),
      `${battery}%`,
    )
    await wait(60)
    // `Date.now` fits both ends, while `performance.now` counts from a different start in Node
    // than in the page.
    const begin = Date.now()
    all.set(pump, { battery_percentage: battery })
    times.report.push((await (await seen).jsonValue()) - begin)
    await wait(200)
  }
  return times
}

await withApp(async (app) => {
  const all = appliances(app.sandbox.world)
  const pump = all.of(app.uid).find(({ model }) => model === models.pumpR86)
  all.set(pump, { power_status: true, start_status: true, work_mode: 2, level_2: 300, level_3: 300 })
  await atHome(app)
  const least = await app.browser.newPage()
  const times = await inStartedApps(app, ROUNDS, async (page) => [
    (await opening(page, card(page), `[data-testid="${SOFTER}"]`)).took,
    await startTime(least, app.bare),
  ])
  await least.close()
  showBeside('tap on a card to its panel (most 0.5)', times)

  addAppliances(app, ownHomes(app)[1], 200)
  const page = await atHome(app)
  await card(page).tap()
  await readAhead()
  const { longest } = await whileReporting(app, REPORTS_A_SECOND, () => threadTime(page, 5000))
  // Measured separately, since Playwright's presses and looks take time of the page, too.
  const { press, report } = await whileReporting(app, REPORTS_A_SECOND, () => changes(page, all, pump))
  show(`panel open, ${REPORTS_A_SECOND} reports/s: longest task (most 50)`, longest, 'ms')
  // The slowest of the 12 presses counts, not the middle one, so a single late one decides.
  show('  a press is shown after (most 150)', Math.max(...press), 'ms')
  show('  a report of the pump is shown after (most 150)', Math.max(...report), 'ms')
})
