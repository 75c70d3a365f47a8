/*
 * Follows what a user would see over time: an `autorun` records each change of the loading text
 * and the banner in `shown`, while fake timers drive the delays. The `toastState` is one object
 * for all tests, so `afterEach` hides everything before it stops recording.
 */
import { autorun } from 'mobx'
import { Toast, whileLoading } from './toast'
import { toastState } from './toastState'

const shown: unknown[][] = []
let stop = () => {}

beforeEach(() => {
  jest.useFakeTimers()
  stop = autorun(() => {
    const { banner, loading } = toastState
    shown.push([loading?.text, banner && `${banner.type}: ${banner.title}, ${banner.text}`])
  })
  // `autorun` runs once at once, and that entry is no change.
  shown.length = 0
})
afterEach(() => {
  Toast.hide()
  stop()
  jest.useRealTimers()
})

test('an error shows even if `hide` is called right before and after it', () => {
  Toast.loading()
  Toast.hide()
  Toast.error('no network', 'Sorry')
  // The banner is still waiting for its 100 ms, so this finds nothing to take away and adds no
  // entry.
  Toast.hide()
  jest.runAllTimers()
  expect(shown).toEqual([
    ['', undefined],
    [undefined, undefined],
    [undefined, 'error: Sorry, no network'],
  ])
})

test('a delayed loading is shown once, with the last text, and not after hide()', () => {
  Toast.delayLoading('first')
  jest.advanceTimersByTime(1000)
  Toast.delayLoading('second')
  // The second call restarted the 2000 ms, so at 2999 ms in all the box is still missing.
  jest.advanceTimersByTime(1999)
  expect(shown).toEqual([])
  jest.advanceTimersByTime(1)
  expect(shown).toEqual([['second', undefined]])

  Toast.delayLoading('third')
  Toast.hide()
  jest.runAllTimers()
  expect(shown).not.toContainEqual(['third', undefined])
})

test('the loading box stays until all work has ended, even if some fails or `hide` is called', async () => {
  const work = (ms: number, fails = false) =>
    new Promise((done, fail) => setTimeout(fails ? () => fail(new Error()) : done, ms))
  const all = [
    whileLoading(work(100, true), 'first').catch(() => {}),
    whileLoading(work(300), 'second'),
    whileLoading(work(1000), 'quick enough', 2000),
  ]
  // This ends only the box of `Toast.loading`; `whileLoading` ends its own tasks.
  Toast.hide()
  await jest.advanceTimersByTimeAsync(299)
  expect(toastState.loading?.text).toBe('second')
  await jest.advanceTimersByTimeAsync(3000)
  await Promise.all(all)
  // "quick enough" ends at 1000 ms, before its 2000 ms are over, so its text never appears.
  expect([...new Set(shown.map(([text]) => text))]).toEqual(['first', 'second', undefined])
})

test.each<[string, unknown, string]>([
  ['a server’s answer', { code: 500, message: 'no such timer' }, 'no such timer'],
  ['a record without a text', { code: 500, message: { en: 'no' } }, ''],
  ['a number', 12, '12'],
  ['nothing', null, ''],
])('of %s only readable text is shown', (_what, given, text) => {
  Toast.error(given as string)
  Toast.loading(given as string)
  jest.runAllTimers()
  expect([toastState.banner?.text, toastState.loading?.text]).toEqual([text, text])
})
