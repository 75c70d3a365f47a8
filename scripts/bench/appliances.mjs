// What a houseful of appliances costs the app: the built app in a browser, its reports from the sandbox.
import { setTimeout as wait } from 'node:timers/promises'
import { accounts, DEMO_PHONE } from '../../sandbox/accounts.ts'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { models } from '../../sandbox/appliances/models.ts'
import { terms } from '../../sandbox/resources/terms.ts'
import { withApp } from './app.mjs'

const COUNT = 200
const REPORTS_A_SECOND = 1000
const SECONDS = 10
/**
 * Milliseconds between bursts of reports; at 1000 a second, about 10 are due each time.
 */
const TICK = 10
/** What the app does once after its start: panels, lists and overlays. */
const SETTLING = 8000

/** The demo family, with as many appliances on its Wi-Fi as nobody has. */
export function fill(world) {
  const all = appliances(world)
  const { uid } = accounts(world).byPhone(DEMO_PHONE)
  const kinds = [models.makerN75, models.steriliserH86, models.warmerW60]
  // Counts on from what the account already has, so a second call adds nothing. The index also
  // makes the address: i = 10 gives B0000000000A, twelve hexadecimal digits.
  for (let i = all.of(uid).length; i < COUNT; i++) {
    const mac = `B0${i.toString(16).padStart(10, '0')}`.toUpperCase()
    all.add({ mac, model: kinds[i % kinds.length], users: { [uid]: 'owner' }, ssid: 'home' })
  }
  return { all, uid }
}

export async function open(browser, sandbox, uid, devices = COUNT) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const { token, refreshToken, createdAt, expiredAt } = accounts(sandbox.world).open(uid)
  terms(sandbox.world).signed.set(uid, terms(sandbox.world).version)
  // An init script runs before the page's own scripts, so the app finds the session in the storage
  // at its very first start. It runs again at each later navigation of this page.
  await page.addInitScript(
    (entries) => {
      for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value)
    },
    {
      firstUseAppKey: '1',
      languageKey: 'zh',
      token,
      uid,
      refreshToken,
      createdAt: `${createdAt}`,
      expiredAt: `${expiredAt}`,
    },
  )
  await page.goto(sandbox.address)
  // Waits for the stored list, not for cards on the screen. While the key is missing, the length
  // is undefined and the comparison false, so it goes on asking, and throws after a minute.
  await page.waitForFunction(
    (count) => JSON.parse(localStorage.getItem('deviceList') ?? '{}').data?.length >= count,
    devices,
    { timeout: 60_000 },
  )
  return page
}

/** Every appliance in turn tells a new temperature. */
export async function report(all, uid, seconds) {
  // At least one appliance must be online, or there is nothing to take turns.
  const reporters = all.of(uid).filter((appliance) => appliance.online)
  const begin = performance.now()
  for (let sent = 0; performance.now() - begin < seconds * 1000; await wait(TICK)) {
    // What is due follows from the time that has passed, not from the number of ticks: if a pause
    // lasts 25 ms instead of 10, the next burst has 25 reports and the rate holds.
    const due = ((performance.now() - begin) / 1000) * REPORTS_A_SECOND
    for (; sent < due; sent++) {
      const appliance = reporters[sent % reporters.length]
      for (const listener of all.listeners) listener.report(appliance, { data: { temp_current: sent % 100 } })
    }
  }
}

/** The tasks of the page's thread, in milliseconds of the processor's time: what else the machine does is left out. */
export function tasksIn(trace) {
  const { traceEvents } = JSON.parse(trace)
  // The trace covers several processes and threads; this event names the one that runs the page's
  // scripts, and its pid and tid pick out the tasks.
  const thread = traceEvents.find(
    ({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain',
  )
  return traceEvents
    .filter(({ name, pid, tid }) => pid === thread.pid && tid === thread.tid && name.endsWith('RunTask'))
    .map(({ tdur = 0 }) => tdur / 1000)
}

export const bench = (show) =>
  withApp('appliances were', async ({ browser, sandbox }) => {
    const { all, uid } = fill(sandbox.world)
    const page = await open(browser, sandbox, uid)
    const devtools = await page.context().newCDPSession(page)
    // Garbage is collected first, so that the figure holds what is still referenced and not what
    // happens to await collection.
    const memory = async () => {
      await devtools.send('HeapProfiler.collectGarbage')
      return (await devtools.send('Runtime.getHeapUsage')).usedSize
    }
    const tasks = []
    // Reports for half of the time, and reads the memory after the trace has stopped, so the
    // forced collection is not among the tasks. The tasks of both halves end up in one list.
    const run = async () => {
      await browser.startTracing(page, { categories: ['toplevel'] })
      await report(all, uid, SECONDS / 2)
      tasks.push(...tasksIn(await browser.stopTracing()))
      return memory()
    }
    await wait(SETTLING)
    // The two runs follow each other, since each await ends before the next begins. A ratio near 1
    // further down means that the memory did not grow in the second half.
    const [half, whole] = [await run(), await run()]
    const busy = tasks.reduce((sum, task) => sum + task, 0)
    show(`${COUNT} appliances, ${REPORTS_A_SECOND} reports/s: thread busy`, busy / (SECONDS * 1000), 'of 1')
    show('  its longest task over a frame of 50 ms', Math.max(...tasks) / 50, 'times')
    show('  its memory after 10 s over that after 5 s', whole / half, 'times')
  })
