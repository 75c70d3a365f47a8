// What the notices cost an app that lies on the table: it asks for them every four seconds, and mostly nothing is new.
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { notices } from '../../sandbox/resources/notices.ts'
import { withApp } from './app.mjs'
import { tasksIn } from './appliances.mjs'
import { atHome } from './home.mjs'

const COUNT = 1000
/** Six times the poll, and twice that of the appliances. */
const SPAN = 24_000

export const bench = (show) =>
  withApp('notices were', async ({ browser, sandbox, uid }) => {
    // The notices name the account's first appliance, so the account must own at least one; with
    // none this line throws.
    const [{ mac, productKey: pk }] = appliances(sandbox.world).of(uid)
    const list = notices(sandbox.world)
    for (let i = 0; i < COUNT; i++) {
      list.add(uid, { mac, pk, title: `奶瓶消毒柜 ${i}`, msgContent: '出现故障，请检查设备。', read: true })
    }
    const page = await atHome(browser, sandbox, uid)
    // Share of the span that is spent in tasks: 240 ms of tasks in 24 000 ms give 0.01, shown as 1
    // %.
    const busy = async () => {
      await browser.startTracing(page, { categories: ['toplevel'] })
      await wait(SPAN)
      return tasksIn(await browser.stopTracing()).reduce((sum, task) => sum + task, 0) / SPAN
    }
    // Counts single changes, not calls of the observer, in a variable of the page that a reload
    // would lose. The bar must be there already.
    await page.evaluate(() => {
      window.redrawn = 0
      const bar = document.querySelector('[data-testid=MESSAGES]').parentElement
      const observer = new MutationObserver((changes) => {
        window.redrawn += changes.length
      })
      observer.observe(bar, { childList: true, subtree: true, attributes: true, characterData: true })
    })
    const many = await busy()
    // Read before the notices are removed, so that what the removal changes in the bar doesn't
    // count.
    const redrawn = await page.evaluate(() => window.redrawn)
    list.remove(
      uid,
      list.of(uid).map(({ id }) => id),
    )
    // Six seconds hold at least one poll, so the page knows the empty list before the baseline is
    // measured.
    await wait(SPAN / 4)
    const none = await busy()
    show(`${COUNT} notices, nothing new: thread busy (most 1)`, 100 * (many - none), '%')
    show('  changes of the bar with the bell (most 0)', redrawn, '')
  })
