// How calmly the pages of the yearly report come in, and how quickly one follows the other.
import { setTimeout as wait } from 'node:timers/promises'
import { atHome, withApp } from '../app.mjs'
import { framesInTime, middle, opening, show } from '../measure.mjs'

const FIRST = 3
const LAST = 15
/** The page with the letter is only turned by its button, which comes in late. */
const LETTER = 14

await withApp(async (app) => {
  const page = await atHome(app)
  await page.goto(`${app.sandbox.address}/Developer`)
  await page.getByTestId(`Page ${FIRST}`).tap()
  const turns = []
  const frames = {}
  for (let shown = FIRST; shown < LAST; shown++) {
    const isLetter = shown === LETTER
    const button = page.getByTestId(isLetter ? 'VIEW_KEYWORD' : 'TURN_PAGE').filter({ visible: true })
    await button.waitFor()
    if (!isLetter) await button.tap()
    await wait(isLetter ? 3000 : 1500)
    const next = shown + 1
    turns.push((await opening(page, button, `[data-testid=AnnualReportPage${next}]`)).took)
    // The second page, and the last, which lies on all the others.
    if (next === FIRST + 1 || next === LAST) frames[next] = await framesInTime(page)
  }
  show('a page of the yearly report is turned (most 100)', middle(turns), 'ms')
  show('frames in time while its second page enters (least 95)', frames[FIRST + 1], '%')
  show('  and its last, on all the others (least 95)', frames[LAST], '%')
})
