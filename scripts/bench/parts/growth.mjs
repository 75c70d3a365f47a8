// How quick the measurements of a baby are: from the tap to the first card, beside a bare page, and a long list that
// scrolls.
import { babies } from '../../../sandbox/resources/babies.ts'
import { growthRecords } from '../../../sandbox/resources/growth.ts'
import { atHome, inStartedApps, withApp } from '../app.mjs'
import { loadAll, opening, scrollFrames, show, showBeside, startTime } from '../measure.mjs'

const ROUNDS = 2
const RECORDS = 300

function measure({ sandbox: { world }, uid }, count) {
  const growth = growthRecords(world)
  const [{ id: babyId }] = babies(world).of(uid)
  growth.all = []
  for (let i = 0; i < count; i++) {
    const measureDate = new Date(world.now() - i * 24 * 3600_000).toISOString().slice(0, 10)
    growth.add({ babyId, weight: 9 - i / 100, height: 70, headCircumference: 44, measureDate })
  }
}

/** Milliseconds from the tap to the first frame with a card, without the time in which the servers answered. */
async function openingTime(page) {
  const entry = page.getByRole('button', { name: '宝宝档案' })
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

await withApp(async (app) => {
  measure(app, 20)
  const reader = await atHome(app)
  const least = await app.browser.newPage()
  const times = await inStartedApps(app, ROUNDS, async (page) => [
    await openingTime(page),
    await startTime(least, app.bare),
  ])
  showBeside('tap to the first measurement (most 2)', times)

  measure(app, RECORDS)
  await openingTime(reader)
  await loadAll(reader, app, 'growth/record/list', RECORDS)
  show(`frames in time, scrolling ${RECORDS} measurements (least 95)`, await scrollFrames(reader, app), '%')
})
