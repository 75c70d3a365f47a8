// How quick the phone's address book is with many people, beside one with a single screen of them.
import { setTimeout as wait } from 'node:timers/promises'
import { atHome, withApp } from '../app.mjs'
import { middle, opening, show } from '../measure.mjs'

const VISITS = 8
const MANY = 5000
const SCREEN = 16
/**
 * Twenty family names in alphabetical order of their pinyin, so 5000 people give 250 to each.
 * Person 19 is the first 张, so the short list of 16 has none.
 */
const NAMES = '安白陈邓方高何金林马宁潘钱任孙唐王谢杨张'

const people = (count) =>
  Array.from({ length: count }, (_, i) => ({
    id: `${i}`,
    name: `${NAMES[i % NAMES.length]}小${i}`,
    phones: [`+86 138 ${String(i).padStart(8, '0')}`],
  }))

/** Notes in the page the time from reading the address book to the first frame with one of its people. */
const watch = () => {
  const { getItem } = Storage.prototype
  Storage.prototype.getItem = function read(key) {
    const value = getItem.call(this, key)
    if (key === 'phone.addressBook') {
      const begin = performance.now()
      // The clock starts once the stored text has been read. Another read of the same key replaces
      // this promise.
      window.listed = new Promise((resolve) => {
        const drawn = () => resolve(performance.now() - begin)
        const look = () => {
          // An animation callback runs before its frame is painted, so the time is taken in a task
          // of its own, which cannot start until the rendering of that frame is done.
          if (document.querySelector('[data-testid^=PERSON_]'))
            scheduler.postTask(drawn, { priority: 'user-blocking' })
          else requestAnimationFrame(look)
        }
        requestAnimationFrame(look)
      })
    }
    return value
  }
}

async function open(page, address, count) {
  // Storage belongs to an origin, so the page must already be at the app's address. The people go
  // in before the navigation, whose new document also drops the `listed` of the last visit.
  await page.evaluate((all) => localStorage.setItem('phone.addressBook', all), JSON.stringify(people(count)))
  await page.goto(`${address}/Developer`)
  await page.getByTestId('Address book').tap()
  await page.waitForFunction(() => window.listed)
  return page.evaluate(() => window.listed)
}

/** Whether somebody with this family name is in sight. */
const isInSight = (name) =>
  [...document.querySelectorAll('[data-testid^=PERSON_]')].some((row) => {
    // A row cut off by the upper edge does not count, one cut off by the lower edge does.
    const { top } = row.getBoundingClientRect()
    return row.textContent.startsWith(name) && top > 0 && top < innerHeight
  })

await withApp(async (app) => {
  const { address } = app.sandbox
  const page = await atHome(app)
  await page.evaluate(() => localStorage.setItem('phone.permissions', '{"contacts":"granted"}'))
  // Works from the next navigation on, which is the one in the first `open`.
  await page.addInitScript(watch)
  const times = { few: [], many: [], jump: [] }
  for (let i = 0; i < VISITS; i++) {
    times.few.push(await open(page, address, SCREEN))
    // Comes second because the touch on the index below needs the long list to be still open.
    times.many.push(await open(page, address, MANY))
    await wait(1000)
    const { x, y } = await page.getByTestId('LETTER_INDEX').getByText('Z', { exact: true }).boundingBox()
    // Has nothing but a `tap`, in place of a locator, and touches 2 pixels inside the corner of
    // the letter.
    const last = { tap: () => page.touchscreen.tap(x + 2, y + 2) }
    times.jump.push((await opening(page, last, '张', isInSight)).took)
  }
  const [few, many] = [middle(times.few), middle(times.many)]
  show(`${MANY} people: first rows`, many, 'ms')
  show('  beside a single screen of people (most 2)', many / few, 'times')
  show('  a touch on the side index (most 100)', middle(times.jump), 'ms')
})
