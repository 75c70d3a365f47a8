import { ThemeManager } from '@/theme/ThemeManager'
import { stores } from '../registry'

const { appState } = stores

test('every change of the mode gives a new record, also when the mode stays', () => {
  const seen = new Set([appState.themeMode])
  for (const mode of ['dark', 'dark', 'light']) {
    ThemeManager.modeChange(mode)
    seen.add(appState.themeMode)
    expect(appState.themeMode.isDarkMode).toBe(mode === 'dark')
  }
  expect(seen.size).toBe(4)
})

test('a later wish for a picture takes the place of the first, and hiding forgets it', () => {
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

test('an alert keeps its texts while it goes', () => {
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

test('whatever takes the place of a question answers "no" to it', async () => {
  const question = { title: 'Sure?' }
  const byQuestion = appState.ask(question)
  const bySession = appState.ask(question)
  stores.resetAccount()
  const byAlert = appState.ask(question)
  appState.showAlert('Other', '', [])
  expect(await Promise.all([byQuestion, bySession, byAlert])).toEqual([false, false, false])

  const agreed = appState.ask(question)
  appState.alertButtons[1].onClick?.(1)
  expect([await agreed, appState.alertVisible]).toEqual([true, false])
})
