// How long it takes to pause a pump that hurts: from the tap on the app's icon until the pump has stopped.
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../../../sandbox/appliances/appliances.ts'
import { models } from '../../../sandbox/appliances/models.ts'
import { atHome, withApp } from '../app.mjs'
import { middle, show } from '../measure.mjs'

const ROUNDS = 10
/** Milliseconds after which somebody who sees that nothing happens presses again. */
const AGAIN = 300

/** Taps a button as soon as it can be pressed. Playwright's own `tap` looks only twice a second. */
async function tapAtOnce(page, button) {
  const place = await page.waitForFunction(
    (element) => {
      const { left, top, width, height } = element.getBoundingClientRect()
      const [x, y] = [left + width / 2, top + height / 2]
      const isPressable = !element.disabled && element.contains(document.elementFromPoint(x, y))
      return isPressable && { x, y }
    },
    await button.elementHandle(),
    { polling: 'raf' },
  )
  const { x, y } = await place.jsonValue()
  await page.touchscreen.tap(x, y)
}

async function pauseTime(page, { sandbox }, all, pump) {
  // Time for the pump to notice that the phone has disconnected.
  await page.goto('about:blank')
  await wait(1500)
  all.set(pump, { power_status: true, start_status: true, work_mode: 2 })
  const begin = performance.now()
  await page.goto(sandbox.address, { waitUntil: 'commit' })
  await tapAtOnce(page, page.getByText('妈妈的吸奶器', { exact: true }).first())
  while (pump.points.start_status) {
    await tapAtOnce(page, page.getByTestId('暂停'))
    for (let waited = 0; waited < AGAIN && pump.points.start_status; waited += 10) await wait(10)
  }
  return performance.now() - begin
}

await withApp(async (app) => {
  const all = appliances(app.sandbox.world)
  const pump = all.of(app.uid).find(({ model }) => model === models.pumpR86)
  const page = await atHome(app)
  const times = []
  for (let i = 0; i <= ROUNDS; i++) times.push(await pauseTime(page, app, all, pump))
  // The first round also downloads the panel, which people who pump every day already have.
  show('tap on the icon to a pump that has stopped (most 2000)', middle(times.slice(1)), 'ms')
  show('  the slowest of them', Math.max(...times.slice(1)), 'ms')
})
