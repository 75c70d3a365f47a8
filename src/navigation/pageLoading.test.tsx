import { act, render } from '@testing-library/react'
import { Text } from 'react-native'
import { isReplaced } from '@/platform/release'
import type { RouteName } from '@/services/navigation'
import { navigation } from '@/services/navigation'
import { restartApp } from '@/services/restartApp'
import { Toast } from '@/services/toast'
import { loadAllFonts } from '@/theme/loadFonts'
import { createAppNavigator } from './AppNavigator'
import { pages } from './routes'
import { loadScreen } from './screens'

// By default no new release is found, so a failed load leads to the message and not to a restart.
jest.mock('@/platform/release', () => ({ isReplaced: jest.fn(async () => false) }))
jest.mock('@/services/restartApp', () => ({ restartApp: jest.fn() }))
// Returns undefined, which `Promise.all` takes as finished: fonts hold up no page unless a test
// says so.
jest.mock('@/theme/loadFonts', () => ({ loadAllFonts: jest.fn() }))
const fail = jest.spyOn(Toast, 'fail').mockReturnValue()

/** Ends the loading of a page's file, by the name of the page. */
const files: Record<string, { load: () => void; fail: () => void }> = {}
// Runs before any navigator is made, so that no real page but `Main` is loaded.
for (const [name, page] of Object.entries(pages)) {
  if (name === 'Main') continue
  page.file = () => ({ default: () => null })
  if (!['FAQ', 'More', 'About', 'MyStack'].includes(name)) continue
  page.file = () =>
    new Promise((resolve, reject) => {
      // Filled only when the page's file is requested, so a test has to navigate before it calls
      // `load` or `fail`. A further request puts new functions here, for the new promise.
      files[name] = {
        load: () => resolve({ default: () => <Text>{name}</Text> }),
        fail: () => reject(new Error('offline')),
      }
    })
}

const stack = () => navigation.routes().map(({ name }) => name)
/**
 * The asynchronous `act` lets settled promises and the renderings they cause finish before the
 * next check.
 */
const go = (move: () => void) => act(async () => move())

test('pages open once their files are loaded, in the order of the requests', async () => {
  const AppNavigator = createAppNavigator(true)
  const { getByText } = render(<AppNavigator />)
  await go(() => navigation.navigate('FAQ'))
  // This file is loaded already, but FAQ comes first.
  await loadScreen('Feedback')
  // `Feedback` could open at once, but the queue still holds `FAQ`, so it is put behind it.
  await go(() => navigation.push('Feedback'))
  expect(stack()).toEqual(['Main'])
  await go(() => files.FAQ.load())
  getByText('FAQ')
  expect(stack()).toEqual(['Main', 'FAQ', 'Feedback'])

  // Going back while a page loads cancels it.
  await go(() => navigation.navigate('More'))
  // The action names no page and so passes the queue. It changes the current route, which is how
  // the queue notices that `More` is no longer wanted.
  await go(() => navigation.goBack())
  await go(() => files.More.load())
  expect(stack()).toEqual(['Main', 'FAQ'])

  // `reset` cancels pages that are still loading.
  await go(() => navigation.navigate('About'))
  await go(() => navigation.reset({ name: 'Main' }))
  expect(stack()).toEqual(['Main'])

  // Tabs wait for their files, too.
  await go(() => navigation.navigate('MyStack'))
  await go(() => files.MyStack.load())
  getByText('MyStack')
})

test('when a page’s file fails to load, the old page stays, a message says so, and the next try loads it again', async () => {
  const AppNavigator = createAppNavigator(true)
  render(<AppNavigator />)
  const open = async (name: RouteName) => {
    await go(() => navigation.navigate(name))
    // Rejects the promise that the navigation just before has created.
    await go(() => files[name].fail())
  }
  await open('About')
  expect([stack(), fail.mock.calls.length]).toEqual([['Main'], 1])
  // A new release has removed the file: the app restarts.
  jest.mocked(isReplaced).mockResolvedValueOnce(true)
  // The second failure restarts the app in place of the message, so the count of messages stays at
  // 1.
  await open('About')
  expect([jest.mocked(restartApp).mock.calls.length, fail.mock.calls.length]).toEqual([1, 1])
  // Works only if the failed load isn't remembered: the file has to be requested anew for `load`
  // to have an effect.
  await go(() => navigation.navigate('About'))
  await go(() => files.About.load())
  expect(stack()).toEqual(['Main', 'About'])
})

test('a page opens once the fonts are loaded', async () => {
  // The promise's executor runs at once and puts the real `resolve` here.
  let load = () => {}
  jest.mocked(loadAllFonts).mockReturnValue(new Promise((resolve) => (load = resolve)))
  const AppNavigator = createAppNavigator(true)
  render(<AppNavigator />)
  // The file of `Account` is there immediately, so only the fonts keep the page from opening.
  await go(() => navigation.navigate('Account'))
  expect(stack()).toEqual(['Main'])
  await go(() => load())
  expect(stack()).toEqual(['Main', 'Account'])
})
