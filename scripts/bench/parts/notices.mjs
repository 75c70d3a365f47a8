// How much processor time notices take in an idle app, which asks for them every four seconds, mostly for nothing new.
import { appliances } from '../../../sandbox/appliances/appliances.ts'
import { notices } from '../../../sandbox/resources/notices.ts'
import { atHome, readAhead, withApp } from '../app.mjs'
import { show, threadTime } from '../measure.mjs'

const COUNT = 1000
/** Milliseconds in which the app asks for notices six times, and for appliances twice. */
const SPAN = 24_000

/** CPU time of the main thread with so many notices, and how often the bar with the bell changes. */
const idleCost = (count) =>
  withApp(async (app) => {
    const { world } = app.sandbox
    const [{ mac, productKey: pk }] = appliances(world).of(app.uid)
    for (let i = 0; i < count; i++) {
      const notice = { mac, pk, title: `奶瓶消毒柜 ${i}`, msgContent: '出现故障，请检查设备。', read: true }
      notices(world).add(app.uid, notice)
    }
    const page = await atHome(app)
    await readAhead()
    await page.evaluate(() => {
      window.redrawn = 0
      const bar = document.querySelector('[data-testid=MESSAGES]').parentElement
      const observer = new MutationObserver((changes) => {
        window.redrawn += changes.length
      })
      observer.observe(bar, { childList: true, subtree: true, attributes: true, characterData: true })
    })
    const { busy } = await threadTime(page, SPAN)
    return { busy, redrawn: await page.evaluate(() => window.redrawn) }
  })

// Both at the same time, since only CPU time counts.
const [many, none] = await Promise.all([idleCost(COUNT), idleCost(0)])
show(`${COUNT} notices, nothing new: thread busy (most 1)`, (100 * (many.busy - none.busy)) / SPAN, '%')
show('  changes of the bar with the bell (most 0)', many.redrawn, '')
