// How quickly the home changes to another one, and how smoothly it scrolls.
import { setTimeout as wait } from 'node:timers/promises'
import { addAppliances, atHome, ownHomes, readAhead, withApp } from '../app.mjs'
import { middle, opening, scrollFrames, show } from '../measure.mjs'

/**
 * The rows are tapped in the order 1, 0, 1, 0, so the page must start on home 0, and an even
 * number of switches ends there again.
 */
const SWITCHES = 8

/** Milliseconds from the tap on another home to the first frame with its cards. */
async function switchTime(page) {
  const times = []
  for (let i = 0; i < SWITCHES; i++) {
    await page.getByTestId('HOME_NAME').tap()
    const row = page.getByTestId(`FAMILY_${(i + 1) % 2}`)
    await row.waitFor()
    await wait(500)
    const before = await page.getByTestId('DEVICE_NAME').first().textContent()
    // The check runs in the page, where `before` is out of reach, so it gets that name as its
    // argument. The first cards of the two homes must have different names, or the change would
    // never be noticed.
    const { took } = await opening(page, row, before, (name) => {
      const card = document.querySelector('[data-testid=DEVICE_NAME]')
      return card && card.textContent !== name
    })
    times.push(took)
    await wait(500)
  }
  return middle(times)
}

await withApp(async (app) => {
  for (const home of ownHomes(app)) addAppliances(app, home, 20)
  const visitor = await atHome(app)
  await readAhead()
  show('another home, to its first cards (most 100)', await switchTime(visitor), 'ms')
  await visitor.close()

  for (const home of ownHomes(app)) addAppliances(app, home, 200)
  const reader = await atHome(app)
  await readAhead()
  show('frames in time, scrolling 200 cards (least 95)', await scrollFrames(reader, app), '%')
  await reader.getByTestId('FILTER_RIGHT_BUTTON').tap()
  await reader.getByText('删除设备').tap()
  // Once a checkbox is there, the list offers removal, so the frames below are not those of the
  // plain list again.
  await reader.getByRole('checkbox').first().waitFor()
  show('  where some can be removed (least 95)', await scrollFrames(reader, app), '%')
})
