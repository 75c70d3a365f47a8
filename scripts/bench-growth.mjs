// How quick the measurements of a baby are: from the tap to the first card, beside a bare page, and a long list that
// scrolls.
import { chromium } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { growthRecords } from '../sandbox/resources/growth.ts'
import { startSandbox } from '../sandbox/server.ts'
import { atHome, exportBarePage, middle, scrollFrames, startTime, wait } from './bench-home.mjs'
import { loadAll } from './bench-records.mjs'
import { findBrowser } from './browser.mjs'
import { exportApp } from './lib.mjs'

/**
 * Openings that count; the loop runs once more, from 0 to 16, and drops round 0.
 */
const OPENINGS = 16
const RECORDS = 300

/**
 * Replaces the whole list of records instead of adding to it, so the later call with 300 leaves
 * none of the first 20 behind. The account needs at least one baby, or taking the first one's id
 * throws.
 */
function measure({ world }, uid, count) {
  const growth = growthRecords(world)
  const [{ id: babyId }] = babies(world).of(uid)
  growth.all = []
  for (let i = 0; i < count; i++) {
    // One record a day, going back from the world's clock: i = 0 gets today's UTC date, i = 299
    // the date 299 days earlier and a weight of 9 - 2.99 = 6.01.
    const measureDate = new Date(world.now() - i * 24 * 3600_000).toISOString().slice(0, 10)
    growth.add({ babyId, weight: 9 - i / 100, height: 70, headCircumference: 44, measureDate })
  }
}

/** From the tap to the first frame with a card, without the time in which the servers answered. */
async function openingTime(page, address) {
  await page.goto(address)
  const entry = page.getByRole('button', { name: '宝宝档案' })
  await entry.waitFor()
  await wait(3000)
  await page.evaluate(() => {
    // Kept on the window because this call has to return before the tap is made; the last call of
    // the function waits for the promise.
    window.opened = new Promise((resolve) => {
      const begin = () => {
        const from = performance.now()
        // A message posted from a frame's callback is handled in a later task, so the work of
        // drawing that frame can count too.
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => {
          // An opening of 400 ms with requests of 30 and 50 ms counts as 320 ms. Requests that
          // began before the tap are not taken off.
          const answering = performance
            .getEntriesByType('resource')
            .filter(
              ({ name, startTime }) => startTime >= from && /baby\/(list|growth\/record\/list)/.test(name),
            )
            .reduce((sum, { requestStart, responseEnd }) => sum + responseEnd - requestStart, 0)
          resolve(performance.now() - from - answering)
        }
        const look = () => {
          if (document.querySelector('[data-testid^=RECORD_]')) port2.postMessage('')
          else requestAnimationFrame(look)
        }
        look()
      }
      // Capturing on the window comes before the handlers of the elements below it, so the clock
      // starts before the app reacts to the tap.
      addEventListener('pointerup', begin, { once: true, capture: true })
    })
  })
  await entry.tap()
  return page.evaluate(() => window.opened)
}

export async function benchGrowth(show) {
  const built = await exportApp('web')
  const bareBuilt = await exportBarePage()
  const { path, reason } = await findBrowser()
  // Checked before any server or browser is started, so returning here leaves nothing to close.
  const failed = [built, bareBuilt].find(({ code }) => code !== 0)?.output ?? reason
  if (failed) return console.log(`No measurements were measured: ${failed}`)
  const sandbox = await startSandbox({ webRoot: built.folder })
  const bareServer = await startSandbox({ webRoot: bareBuilt.folder })
  const browser = await chromium.launch({ executablePath: path })
  try {
    const { uid } = accounts(sandbox.world).byPhone(DEMO_PHONE)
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

    // The page must be opened again after this, since it still shows the earlier 20.
    measure(sandbox, uid, RECORDS)
    await openingTime(page, sandbox.address)
    await loadAll(page, sandbox, 'growth/record/list', RECORDS)
    const household = { all: appliances(sandbox.world), uid }
    const frames = await scrollFrames(page, household)
    show(`frames in time, scrolling ${RECORDS} measurements (least 95)`, 100 * frames, '%')
  } finally {
    // Runs after a failed measurement too. The browser goes first, so that no page is still using
    // the servers when they close.
    await browser.close()
    await Promise.all([sandbox.close(), bareServer.close()])
  }
}
