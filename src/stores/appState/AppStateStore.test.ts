/*
 * Checks the app-wide state on the store from the real registry: theme records, the handler of the
 * media picker, and alerts that can also serve as questions. The tests share one `appState`, so
 * what a test leaves in it is still there for the next.
 */
import { ThemeManager } from '@/theme/ThemeManager'
import { stores } from '../registry'

const { appState } = stores

test('each `modeChange` gives a new `themeMode` record, even for the same mode', () => {
  const seen = new Set([appState.themeMode])
  for (const mode of ['dark', 'dark', 'light']) {
    ThemeManager.modeChange(mode)
    seen.add(appState.themeMode)
    expect(appState.themeMode.isDarkMode).toBe(mode === 'dark')
  }
  // A set tells objects apart by identity: the first record and three new ones make 4, though
  // 'dark' came twice.
  expect(seen.size).toBe(4)
})

test('opening the image picker again replaces the first handler, and hiding removes it', () => {
  const handle = { show: jest.fn(), showImageAndVideoPicker: jest.fn(), hide: jest.fn() }
  appState.imagePickerRef = handle
  const [first, second] = [jest.fn(), jest.fn()]
  appState.showImagePicker(first, { crop: true })
  appState.showAllPicker(second)
  expect(handle.show).toHaveBeenCalledWith({ crop: true })
  expect(appState.imagePickerHandler).toBe(second)
  appState.hideImagePicker()
  expect([handle.hide.mock.calls.length, appState.imagePickerHandler]).toEqual([1, undefined])
})

test('an alert keeps its texts while it fades out', () => {
  appState.showAlert('Title', 'Message', [{ text: 'OK' }])
  appState.hideAlert()
  const { alertVisible, alertTitle, alertMessage, alertButtons } = appState
  expect([alertVisible, alertTitle, alertMessage, alertButtons]).toEqual([
    false,
    'Title',
    'Message',
    [{ text: 'OK' }],
  ])
})

test('a question that is replaced by another dialog or a log-out counts as answered with "no"', async () => {
  const question = { title: 'Sure?' }
  // The second question settles this one, `resetAccount` the second, and the plain alert the
  // third. A question left open would keep `Promise.all` waiting.
  const byQuestion = appState.ask(question)
  const bySession = appState.ask(question)
  stores.resetAccount()
  const byAlert = appState.ask(question)
  appState.showAlert('Other', '', [])
  expect(await Promise.all([byQuestion, bySession, byAlert])).toEqual([false, false, false])

  const agreed = appState.ask(question)
  // Button 1 is "yes". It settles with true before it hides the alert, so the "no" that hiding
  // sends comes too late to count.
  appState.alertButtons[1].onClick?.(1)
  expect([await agreed, appState.alertVisible]).toEqual([true, false])
})
