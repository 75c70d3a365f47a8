// How much processor time and memory the app needs for many appliances that report.
import { addAppliances, atHome, ownHomes, readAhead, withApp } from '../app.mjs'
import { show, threadTime, whileReporting } from '../measure.mjs'

const COUNT = 200
const REPORTS_A_SECOND = 1000
const SPAN = 5000

await withApp(async (app) => {
  addAppliances(app, ownHomes(app)[0], COUNT)
  const page = await atHome(app)
  await readAhead()
  const devtools = await page.context().newCDPSession(page)
  const memory = async () => {
    // Collects garbage first, so that the size counts what is still held and not what merely
    // awaits collection.
    await devtools.send('HeapProfiler.collectGarbage')
    return (await devtools.send('Runtime.getHeapUsage')).usedSize
  }
  const run = async () => {
    const time = await whileReporting(app, REPORTS_A_SECOND, () => threadTime(page, SPAN))
    return { ...time, memory: await memory() }
  }
  // The second run begins only when the first has ended, on the same page. Memory that grows with
  // the reports thus makes the second size the larger one, and the ratio shown rises above 1.
  const [half, whole] = [await run(), await run()]
  const longest = Math.max(half.longest, whole.longest)
  show(`${COUNT} appliances, ${REPORTS_A_SECOND} reports/s: thread busy`, whole.busy / SPAN, 'of 1')
  // A longest task of 75 ms in either run gives 1.5.
  show('  its longest task over a frame of 50 ms', longest / 50, 'times')
  show('  its memory after 10 s over that after 5 s', whole.memory / half.memory, 'times')
})
