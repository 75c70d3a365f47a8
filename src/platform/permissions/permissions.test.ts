/*
 * Tests how several statuses become one, how the simulated phone asks for a permission, and which
 * statuses the phone module gives without asking. The second test goes through one permission's
 * life: two refusals block it, and switching it on in the settings grants it. Its steps build on
 * each other, so their order matters.
 */
import { appLife } from '../appLife'
import { combine } from './combine'
import { permissions } from './index'

/**
 * The `!` makes a test fail at once if no button has this text.
 */
const press = (name: string) =>
  [...document.querySelectorAll('button')].find((button) => button.textContent === name)!.click()

test.each([
  [['granted', 'denied'], 'denied'],
  [['denied', 'blocked'], 'blocked'],
  [['unavailable', 'granted'], 'granted'],
  [['granted', 'limited'], 'limited'],
  [[], 'unavailable'],
] as const)('%j together are %s', (statuses, all) => {
  // The spread makes a mutable copy, since `as const` made the tuples readonly.
  expect(combine([...statuses])).toBe(all)
})

test('the simulated phone asks twice for a permission, then only its settings help', async () => {
  for (const status of ['denied', 'blocked']) {
    // Not awaited yet: the answer comes only after the button in the dialog is pressed.
    const answer = permissions.request('camera')
    press('Don’t allow')
    expect(await answer).toBe(status)
  }
  // No press is needed here, so a blocked permission has to answer without a dialog.
  expect(await permissions.request('camera')).toBe('blocked')

  const states: string[] = []
  const end = appLife.onStateChange((state) => states.push(state))
  // Awaited further down, because the promise ends only on the way back to the app.
  const back = appLife.openSettings()
  ;[...document.querySelectorAll('label')].find((label) => label.textContent === 'Camera')!.click()
  press('Back to the app')
  await back
  expect(await permissions.check('camera')).toBe('granted')
  expect(states).toEqual(['background', 'active'])
  end()
})

test.each([
  [32, 'denied'],
  [34, 'granted'],
])('with Android’s API %i, saving pictures is %s without a question', async (version, status) => {
  jest.doMock('react-native-permissions', () => ({
    PERMISSIONS: { ANDROID: { READ_EXTERNAL_STORAGE: 'read', WRITE_EXTERNAL_STORAGE: 'write' } },
    // Every permission that is really asked for is denied, so "granted" can only come from the
    // fixed status in the table.
    checkMultiple: async (keys: string[]) => Object.fromEntries(keys.map((key) => [key, 'denied'])),
  }))
  await jest.isolateModulesAsync(async () => {
    const { Platform } = require('react-native')
    Platform.OS = 'android'
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version)
    // The table is built while the module loads, so the system and its version have to be set
    // before this line. The ending picks the module for phones.
    const phone = require('./index.ts').permissions as typeof permissions
    expect(await phone.check('photoLibrary')).toBe(status)
  })
})
