// How quick the phone's address book is with many people, beside one with a single screen of them.
import { setTimeout as wait } from 'node:timers/promises'
import { withApp } from './app.mjs'
import { atHome, middle } from './home.mjs'

const VISITS = 12
const MANY = 5000
const SCREEN = 16
const NAMES = '安白陈邓方高何金林马宁潘钱任孙唐王谢杨张'

const people = (count) =>
  Array.from({ length: count }, (_, i) => ({
    id: `${i}`,
    name: `${NAMES[i % NAMES.length]}小${i}`,
    phones: [`+86 138 ${String(i).padStart(8, '0')}`],
  }))

/** Notes when the people are there, and when a row of theirs was drawn after that or after a touch. */
const watch = () => {
  const { getItem } = Storage.prototype
  // Resolves with the milliseconds from `begin` to the first frame in which `isThere` holds. It
  // looks once a frame and has no limit of its own, so a condition that never holds leaves the
  // promise open.
  const whenDrawn = (begin, isThere) =>
    new Promise((resolve) => {
      const { port1, port2 } = new MessageChannel()
      // The message arrives as a separate task, after the frame in which `look` posted it has been
      // rendered. Taking the time in `look` itself would leave out layout and paint.
      port1.onmessage = () => resolve(performance.now() - begin)
      const look = () => (isThere() ? port2.postMessage('') : requestAnimationFrame(look))
      requestAnimationFrame(look)
    })
  // Passes `this` on, since the patched method serves both local and session storage, and returns
  // the value unchanged.
  Storage.prototype.getItem = function read(key) {
    const value = getItem.call(this, key)
    if (key === 'phone.addressBook') {
      window.opened = whenDrawn(performance.now(), () => document.querySelector('[data-testid^=PERSON_]'))
    }
    return value
  }
  // Prepares one touch and returns the point for it. It needs the index on the page, and must be
  // called again for each visit, since the listener fires once and goes with its document.
  window.jump = () => {
    const bar = document.querySelector('[data-testid=LETTER_INDEX]')
    const isLast = () =>
      [...document.querySelectorAll('[data-testid^=PERSON_]')].some((row) => {
        const { top } = row.getBoundingClientRect()
        // The last of `NAMES`, repeated here because this function runs in the page and cannot see
        // that constant. The two must change together.
        return row.textContent.startsWith('张') && top > 0 && top < innerHeight
      })
    bar.addEventListener(
      'touchstart',
      () => {
        window.jumped = whenDrawn(performance.now(), isLast)
      },
      { capture: true, once: true },
    )
    // Only an element without children will do, since a wrapper around a single letter has the
    // same text.
    const letter = [...bar.querySelectorAll('*')].find(
      (element) => !element.childElementCount && element.textContent === 'Z',
    )
    // The middle of the letter: with x 370 and width 10, the touch lands at 375.
    const { x, y, width, height } = letter.getBoundingClientRect()
    return { x: x + width / 2, y: y + height / 2 }
  }
}

async function open(page, address, count) {
  // Must come before the navigation, as the new document reads the people from storage.
  await page.evaluate((all) => localStorage.setItem('phone.addressBook', all), JSON.stringify(people(count)))
  await page.goto(`${address}/Developer`)
  await page.getByTestId('The phone’s address book').tap()
  await page.waitForFunction(() => window.opened)
  return page.evaluate(() => window.opened)
}

export const bench = (show) =>
  withApp('people were', async ({ browser, sandbox, uid }) => {
    const page = await atHome(browser, sandbox, uid)
    await page.evaluate(() => localStorage.setItem('phone.permissions', '{"contacts":"granted"}'))
    await page.addInitScript(watch)
    const times = { few: [], many: [], jump: [] }
    for (let i = 0; i < VISITS; i++) {
      times.few.push(await open(page, sandbox.address, SCREEN))
      // The long list stays open for the touch below; the short one, with 16 people, never gets as
      // far as 张.
      times.many.push(await open(page, sandbox.address, MANY))
      await wait(1000)
      const { x, y } = await page.evaluate(() => window.jump())
      await page.touchscreen.tap(x, y)
      // `jumped` is set by the touch, so it can be read only after the tap; `evaluate` then waits
      // for its promise.
      times.jump.push(await page.evaluate(() => window.jumped))
    }
    const [few, many] = [middle(times.few), middle(times.many)]
    show(`${MANY} people: first rows`, many, 'ms')
    show('  beside a single screen of people (most 2)', many / few, 'times')
    show('  a touch on the side index (most 100)', middle(times.jump), 'ms')
  })
