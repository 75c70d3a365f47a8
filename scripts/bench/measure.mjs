// Shared by all parts: how long something takes, and what it costs the page.
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { ordersOf } from '../../sandbox/orders.ts'

const FRAME = 16.7
const FRAMES = 300

export const show = (name, value, unit) =>
  console.log(`${name.padEnd(54)} ${value.toFixed(2).padStart(9)} ${unit}`)

/** The mean of the middle half. Times that end with a frame come in steps, which the median would show. */
export function middle(values) {
  const quarter = Math.floor(values.length / 4)
  const half = values.toSorted((a, b) => a - b).slice(quarter, values.length - quarter)
  return half.reduce((sum, value) => sum + value, 0) / half.length
}

/**
 * Shows how many times as long as a bare page something takes: each of its times comes with that of a bare page just
 * then.
 */
export function showBeside(name, times) {
  const [own, bare] = [0, 1].map((i) => middle(times.map((pair) => pair[i])))
  show(name, own / bare, 'bare pages')
  show('  that is', own, `ms beside ${bare.toFixed(0)} ms`)
}

/**
 * Milliseconds from the start of the navigation to the first frame that shows `selector` without the splash screen. The
 * page is left then, so that its later work doesn't slow the next measurement.
 */
export async function startTime(page, address, selector = '[data-testid=TEXT]') {
  // Gives the browser time to clear the former page away.
  await page.goto('about:blank')
  await wait(500)
  await page.goto(address, { waitUntil: 'commit' })
  const time = await page.evaluate(
    (wanted) =>
      new Promise((resolve) => {
        const drawn = () => resolve(performance.now())
        const look = () => {
          const splash = document.getElementById('splash')
          // Runs right after this frame has been drawn, before other work of the page.
          if (document.querySelector(wanted) && (!splash || splash.hidden))
            scheduler.postTask(drawn, { priority: 'user-blocking' })
          else requestAnimationFrame(look)
        }
        requestAnimationFrame(look)
      }),
    selector,
  )
  await page.goto('about:blank')
  return time
}

/** Taps on `button`; returns when that was, and when the first frame was drawn in which `isThere(wanted)` holds. */
export async function opening(
  page,
  button,
  wanted,
  isThere = (selector) => document.querySelector(selector),
) {
  const test = await page.evaluateHandle(`(${isThere})`)
  await page.evaluate(
    ([test, wanted]) => {
      window.opened = new Promise((resolve) => {
        const begin = () => {
          const from = performance.now()
          const drawn = () => resolve({ from, to: performance.now(), took: performance.now() - from })
          const look = () => {
            if (test(wanted)) scheduler.postTask(drawn, { priority: 'user-blocking' })
            else requestAnimationFrame(look)
          }
          look()
        }
        addEventListener('pointerup', begin, { once: true, capture: true })
      })
    },
    [test, wanted],
  )
  await button.tap()
  return page.evaluate(() => window.opened)
}

/** Percentage of the next frames that are in time. */
export async function framesInTime(page) {
  const lengths = await page.evaluate(
    (wanted) =>
      new Promise((resolve) => {
        const lengths = []
        let last
        const frame = (time) => {
          if (last !== undefined) lengths.push(time - last)
          last = time
          if (lengths.length < wanted) requestAnimationFrame(frame)
          else resolve(lengths)
        }
        requestAnimationFrame(frame)
      }),
    FRAMES,
  )
  // The browser rounds both ends of a frame to tenths of a millisecond.
  return (100 * lengths.filter((length) => length < FRAME + 0.15).length) / lengths.length
}

/** While `work` runs, the appliances report new temperatures in turn, so many times a second. */
export async function whileReporting({ sandbox: { world }, uid }, perSecond, work) {
  const all = appliances(world)
  const reporters = all.of(uid).filter(({ online }) => online)
  const begin = performance.now()
  let sent = 0
  const reports = setInterval(() => {
    for (; sent < ((performance.now() - begin) / 1000) * perSecond; sent++) {
      const report = { data: { temp_current: sent % 100 } }
      for (const listener of all.listeners) listener.report(reporters[sent % reporters.length], report)
    }
  }, 10)
  try {
    return await work()
  } finally {
    clearInterval(reports)
  }
}

/** Percentage of frames that are in time while the list is scrolled and appliances report. */
export async function scrollFrames(page, app) {
  const devtools = await page.context().newCDPSession(page)
  return whileReporting(app, 20, async () => {
    const frames = framesInTime(page)
    for (const yDistance of [-3000, 1500, -1500]) {
      await devtools.send('Input.synthesizeScrollGesture', { x: 195, y: 600, yDistance, speed: 1500 })
    }
    return frames
  })
}

/** Scrolls to the end of a list until all of its `count` entries were requested at `path`, ten at a time. */
export async function loadAll(page, { sandbox: { world } }, path, count) {
  const countRequests = () => ordersOf(world).calls.filter((call) => call.path.endsWith(path)).length
  const scroll = (isEnd) =>
    page.evaluate((toEnd) => {
      for (const element of document.querySelectorAll('div')) {
        if (element.scrollHeight > element.clientHeight + 200) element.scrollTop = toEnd ? 1e6 : 0
      }
    }, isEnd)
  const before = countRequests()
  for (let i = 0; countRequests() - before < count / 10 - 1 && i < 600; i++) {
    await scroll(true)
    await wait(50)
  }
  await scroll(false)
  await wait(1000)
}

/**
 * CPU time of the page's main thread in the next `milliseconds`: all of it, and its longest task. Other work of the
 * machine doesn't count.
 */
export async function threadTime(page, milliseconds) {
  const browser = page.context().browser()
  await browser.startTracing(page, { categories: ['toplevel', 'blink.user_timing'] })
  await page.evaluate(() => performance.mark('measured'))
  await wait(milliseconds)
  const { traceEvents } = JSON.parse(await browser.stopTracing())
  const thread = traceEvents.find(({ name }) => name === 'measured')
  const tasks = traceEvents
    .filter(({ name, pid, tid }) => pid === thread.pid && tid === thread.tid && name.endsWith('RunTask'))
    .map(({ tdur = 0 }) => tdur / 1000)
  return { busy: tasks.reduce((sum, task) => sum + task, 0), longest: Math.max(...tasks) }
}
