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

jest.mock('@/platform/release', () => ({ isReplaced: jest.fn(async () => false) }))
jest.mock('@/services/restartApp', () => ({ restartApp: jest.fn() }))
jest.mock('@/theme/loadFonts', () => ({ loadAllFonts: jest.fn() }))
const fail = jest.spyOn(Toast, 'fail').mockReturnValue()

/** Files on their way, by the name of their page. */
const coming: Record<string, { come: () => void; fail: () => void }> = {}
for (const [name, page] of Object.entries(pages)) {
  if (name === 'Main') continue
  page[1] = () => ({ default: () => null })
  if (!['FAQ', 'More', 'About', 'MyStack'].includes(name)) continue
  page[1] = () =>
    new Promise((resolve, reject) => {
      coming[name] = {
        come: () => resolve({ default: () => <Text>{name}</Text> }),
        fail: () => reject(new Error('offline')),
      }
    })
}

const stack = () => navigation.routes().map(({ name }) => name)
const go = (move: () => void) => act(async () => move())

test('a page opens when its file is there, in the order in which pages were asked for', async () => {
  const AppNavigator = createAppNavigator(true)
  const { getByText } = render(<AppNavigator />)
  await go(() => navigation.navigate('FAQ'))
  // This one's file is there.
  await loadScreen('Feedback')
  await go(() => navigation.push('Feedback'))
  expect(stack()).toEqual(['Main'])
  await go(() => coming.FAQ.come())
  getByText('FAQ')
  expect(stack()).toEqual(['Main', 'FAQ', 'Feedback'])

  // Whoever goes back meanwhile doesn't want it any more.
  await go(() => navigation.navigate('More'))
  await go(() => navigation.goBack())
  await go(() => coming.More.come())
  expect(stack()).toEqual(['Main', 'FAQ'])

  // A new stack waits for nothing that was asked for before.
  await go(() => navigation.navigate('About'))
  await go(() => navigation.reset({ name: 'Main' }))
  expect(stack()).toEqual(['Main'])

  // A tab is only shown with its file, too.
  await go(() => navigation.navigate('MyStack'))
  await go(() => coming.MyStack.come())
  getByText('MyStack')
})

test('a file that doesn’t come leaves the page, says so, and is asked for again', async () => {
  const AppNavigator = createAppNavigator(true)
  render(<AppNavigator />)
  const open = async (name: RouteName) => {
    await go(() => navigation.navigate(name))
    await go(() => coming[name].fail())
  }
  await open('About')
  expect([stack(), fail.mock.calls.length]).toEqual([['Main'], 1])
  // It is gone with the build that had it.
  jest.mocked(isReplaced).mockResolvedValueOnce(true)
  await open('About')
  expect([jest.mocked(restartApp).mock.calls.length, fail.mock.calls.length]).toEqual([1, 1])
  await go(() => navigation.navigate('About'))
  await go(() => coming.About.come())
  expect(stack()).toEqual(['Main', 'About'])
})

test('a page is drawn when its typefaces are there', async () => {
  let come = () => {}
  jest.mocked(loadAllFonts).mockReturnValue(new Promise((resolve) => (come = resolve)))
  const AppNavigator = createAppNavigator(true)
  render(<AppNavigator />)
  await go(() => navigation.navigate('Account'))
  expect(stack()).toEqual(['Main'])
  await go(() => come())
  expect(stack()).toEqual(['Main', 'Account'])
})
