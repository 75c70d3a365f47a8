// How calmly the pages of the yearly report come in, and how quickly one follows the other.
import { setTimeout as wait } from 'node:timers/promises'
import { withApp } from './app.mjs'
import { atHome, framesInTime, middle, opening } from './home.mjs'

const WALKS = 3
const FIRST = 3
const LAST = 15
/** The last page enters in about five seconds. */
const FRAMES = 300
/** The letter is turned by its button alone, once that has come in. */
const LETTER = 14

/** Turns all pages, and measures how `entered` ones come in. */
async function walk(page, address, turns, entered) {
  await page.goto(`${address}/Developer`)
  await page.getByTestId(`Page ${FIRST}`).tap()
  for (let shown = FIRST; shown < LAST; shown++) {
    const isLetter = shown === LETTER
    const button = page.getByTestId(isLetter ? 'VIEW_KEYWORD' : 'TURN_PAGE').filter({ visible: true })
    await button.waitFor()
    if (!isLetter) await button.tap()
    await wait(isLetter ? 3000 : 1500)
    const { from, to } = await opening(page, button, `[data-testid=AnnualReportPage${shown + 1}]`)
    turns.push(to - from)
    await entered[shown + 1]?.push(await framesInTime(page, FRAMES))
  }
}

export const bench = (show) =>
  withApp('pages of the yearly report were', async ({ browser, sandbox, uid }) => {
    const page = await atHome(browser, sandbox, uid)
    const turns = []
    const entered = { 4: [], 15: [] }
    for (let i = 0; i <= WALKS; i++) await walk(page, sandbox.address, turns, entered)
    const share = (shares) => 100 * Math.min(...shares)
    show('a page of the yearly report is turned (most 100)', middle(turns), 'ms')
    show('frames in time while its second page enters (least 95)', share(entered[4]), '%')
    show('  and its last, on all the others (least 95)', share(entered[15]), '%')
  })
