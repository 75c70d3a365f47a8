// How quick the measurements of a baby are: from the tap to the first card, beside a bare page, and a long list that
// scrolls.
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { babies } from '../../sandbox/resources/babies.ts'
import { growthRecords } from '../../sandbox/resources/growth.ts'
import { startSandbox } from '../../sandbox/server.ts'
import { withApp } from './app.mjs'
import { atHome, exportBarePage, middle, opening, scrollFrames, startTime } from './home.mjs'
import { loadAll } from './records.mjs'

const OPENINGS = 16
const RECORDS = 300

function measure({ world }, uid, count) {
  const growth = growthRecords(world)
  const [{ id: babyId }] = babies(world).of(uid)
  growth.all = []
  for (let i = 0; i < count; i++) {
    const measureDate = new Date(world.now() - i * 24 * 3600_000).toISOString().slice(0, 10)
    growth.add({ babyId, weight: 9 - i / 100, height: 70, headCircumference: 44, measureDate })
  }
}

/** From the tap to the first frame with a card, without the time in which the servers answered. */
async function openingTime(page, address) {
  await page.goto(address)
  const entry = page.getByRole('button', { name: '宝宝档案' })
  await entry.waitFor()
  // Until the pages that the home leads to have been read.
  await wait(5000)
  const { from, to } = await opening(page, entry, '[data-testid^=RECORD_]')
  const answering = await page.evaluate(
    ([begin, end]) =>
      performance
        .getEntriesByType('resource')
        .filter(({ startTime, responseEnd }) => startTime >= begin && responseEnd <= end)
        .filter(({ name }) => /baby\/(list|growth\/record\/list)/.test(name))
        .reduce((sum, { requestStart, responseEnd }) => sum + responseEnd - requestStart, 0),
    [from, to],
  )
  return to - from - answering
}

export const bench = (show) =>
  withApp('measurements were', async ({ browser, sandbox, uid }) => {
    const built = await exportBarePage()
    if (built.code !== 0) return console.log(`No measurements were measured: ${built.output}`)
    const bareServer = await startSandbox({ webRoot: built.folder })
    measure(sandbox, uid, 20)
    const page = await atHome(browser, sandbox, uid)
    const bare = await browser.newPage({ viewport: page.viewportSize() })
    const times = { growth: [], bare: [] }
    for (let i = 0; i <= OPENINGS; i++) {
      const bareTime = await startTime(bare, bareServer.address, '[data-testid=TEXT]')
      const time = await openingTime(page, sandbox.address)
      // The first ones fill the browser's caches.
      if (!i) continue
      times.bare.push(bareTime)
      times.growth.push(time)
    }
    const [growth, least] = [middle(times.growth), middle(times.bare)]
    show('tap to the first measurement (most 2)', growth / least, 'bare pages')
    show('  that is', growth, `ms beside ${least.toFixed(0)} ms`)
    await bare.close()
    await bareServer.close()

    measure(sandbox, uid, RECORDS)
    await openingTime(page, sandbox.address)
    await loadAll(page, sandbox, 'growth/record/list', RECORDS)
    const household = { all: appliances(sandbox.world), uid }
    const frames = await scrollFrames(page, household)
    show(`frames in time, scrolling ${RECORDS} measurements (least 95)`, 100 * frames, '%')
  })
