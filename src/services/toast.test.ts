import { globals } from '@/config/globals'
import { Toast } from './toast'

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
  Toast.hide()
  Toast.error('no network', 'Sorry')
  jest.runAllTimers()
  expect(shown).toEqual([['loading hidden'], ['banner closed'], ['banner', 'error', 'Sorry', 'no network']])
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
