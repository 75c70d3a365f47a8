import { globals } from '@/config/globals'
import { Toast, whileLoading } from './toast'

const shown: unknown[][] = []
const note =
  (name: string) =>
  (...given: unknown[]) =>
    void shown.push([name, ...given])

beforeEach(() => {
  jest.useFakeTimers()
  shown.length = 0
  globals.dropdownHandle = { alert: note('banner'), close: note('banner closed') }
  globals.toastLoading = { show: note('loading'), hide: note('loading hidden') }
})
afterEach(() => jest.useRealTimers())

test('an error right after hide() is seen', () => {
  Toast.loading()
  Toast.hide()
  Toast.error('no network', 'Sorry')
  jest.runAllTimers()
  expect(shown).toEqual([
    ['loading', undefined],
    ['loading hidden'],
    ['banner closed'],
    ['banner', 'error', 'Sorry', 'no network'],
  ])
})

test('a delayed loading is shown once, with the last text, and not after hide()', () => {
  Toast.delayLoading('first')
  jest.advanceTimersByTime(1000)
  Toast.delayLoading('second')
  jest.advanceTimersByTime(1999)
  expect(shown).toEqual([])
  jest.advanceTimersByTime(1)
  expect(shown).toEqual([['loading', 'second']])

  Toast.delayLoading('third')
  Toast.hide()
  jest.runAllTimers()
  expect(shown).not.toContainEqual(['loading', 'third'])
})

test('the overlay stays until the last work has ended, whichever fails, and nothing else takes it away', async () => {
  const work = (ms: number, fails = false) =>
    new Promise((done, fail) => setTimeout(fails ? () => fail(new Error()) : done, ms))
  const all = [
    whileLoading(work(100, true), 'first').catch(() => {}),
    whileLoading(work(300), 'second'),
    whileLoading(work(1000), 'quick enough', 2000),
  ]
  Toast.hide()
  await jest.advanceTimersByTimeAsync(299)
  expect(shown.filter(([name]) => name === 'loading hidden')).toEqual([])
  await jest.advanceTimersByTimeAsync(3000)
  await Promise.all(all)
  expect(shown.filter(([name]) => name !== 'banner closed')).toEqual([
    ['loading', 'first'],
    ['loading', 'second'],
    ['loading', 'second'],
    ['loading hidden'],
  ])
})
