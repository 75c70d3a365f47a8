/*
 * Tests the table of routes, the `navigation` service and the headers, mostly against a rendered
 * navigator with empty pages. Tests start a navigator with `open`, move with `go` and read the
 * result from `stack` or the screen. The service and its container are shared by the tests, so
 * each one that opens a navigator also unmounts it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { StyleSheet, Text } from 'react-native'
import { getTemplateConfig } from '@/config/templateConfig'
import { navigation } from '@/services/navigation'
import { ThemeManager } from '@/theme/ThemeManager'
import { createAppNavigator } from './AppNavigator'
import { type HeaderContext, pageHeader } from './headers'
import { pages } from './routes'
import { routeTable } from './routeTable'
import { loadScreen, screenOf } from './screens'

// Empty screens: these tests are only about the navigator.
for (const page of Object.values(pages)) page.file = () => ({ default: () => null })
// `screenOf` is called synchronously while a page is drawn, so the pages are loaded before the
// first test.
beforeAll(() => Promise.all(Object.keys(pages).map(loadScreen)))

const stack = () => navigation.routes().map(({ name }) => name)
/**
 * The async form of `act` also waits for updates that a move sets off after the call itself has
 * returned.
 */
const go = (move: () => void) => act(async () => move())

// React Navigation logs unknown routes and functions among the parameters.
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
  jest.spyOn(console, 'warn').mockImplementation(() => {})
})

async function open(loggedIn: boolean) {
  const AppNavigator = createAppNavigator(loggedIn)
  const view = render(<AppNavigator />)
  // Gives the container time to become ready: `onReady` sets the handle behind `navigation`, and a
  // test that moves earlier would have none.
  await act(async () => {})
  return view
}

test('features switch their pages on and off', () => {
  const config = getTemplateConfig()
  // A shallow copy keeps the old nested objects, since the test replaces whole entries and never
  // edits inside them.
  const shipped = { ...config }
  // Builds the table anew on each call, so it shows the config of that moment. The names come out
  // in the order of this list, not of the table.
  const offered = () =>
    ['About', 'Wallet', 'SceneDetail', 'WidgetList', 'DarkModeSetting'].filter((name) => name in routeTable())
  expect(offered()).toEqual(['About', 'Wallet', 'SceneDetail'])
  const widget = { supportSceneWidget: { enable: true } }
  // An empty `wallet` entry counts as off, which is why Wallet drops out of the next result.
  Object.assign(config, { supportDrakMode: true, wallet: {}, widget })
  expect(offered()).toEqual(['About', 'SceneDetail', 'WidgetList', 'DarkModeSetting'])
  // The only widget shows scenes, so without scenes there is none.
  Object.assign(config, { sceneSupport: { enable: false } })
  expect(offered()).toEqual(['About', 'DarkModeSetting'])
  Object.assign(config, shipped)
})

test('code outside the screens can navigate; names without a page are ignored', async () => {
  const { unmount } = await open(false)
  expect(stack()).toEqual(['Login'])
  await go(() => navigation.reset({ name: 'Main' }))
  await go(() => navigation.navigate('More', { a: 1 }))
  // WidgetList is a page whose feature is off here. `toString` is inherited by plain objects, so a
  // careless lookup by name would take it for a page.
  for (const name of ['WidgetList', 'toString', undefined] as never[]) {
    await go(() => navigation.navigate(name))
    await go(() => navigation.reset({ name }))
    expect(navigation.open(name)).toBe(false)
  }
  expect(stack()).toEqual(['Main', 'More'])
  await go(() => expect(navigation.open('FAQ')).toBe(true))
  expect(stack()).toEqual(['Main', 'More', 'FAQ'])
  await go(() => navigation.goBack())

  await go(() => navigation.push('About'))
  // More is already open below About, so this returns to it instead of adding a second one: About
  // closes, and `b` is merged into the parameters that hold `a`.
  await go(() => navigation.navigate('More', { b: 2 }))
  expect(navigation.routes()[1].params).toEqual({ a: 1, b: 2 })
  expect(stack()).toEqual(['Main', 'More'])
  await go(() => navigation.goBack())
  // Only Main is left by now, so `canGoBack` is false and this second step does nothing.
  await go(() => navigation.goBack())
  expect(stack()).toEqual(['Main'])
  unmount()
})

test('a key names one of several open pages of the same route', async () => {
  const { unmount } = await open(true)
  await go(() => navigation.navigate('TemplateScreen', { did: '1' }, 'pump'))
  await go(() => navigation.navigate('TemplateScreen', { did: '2' }, 'warmer'))
  expect(
    navigation
      .routes()
      .map(({ key }) => key)
      .slice(1),
  ).toEqual(['pump', 'warmer'])
  // Pump lies below warmer, so going to it closes warmer. Undefined parameters leave its `did` of
  // 1 as it was.
  await go(() => navigation.navigate('TemplateScreen', undefined, 'pump'))
  expect(navigation.routes().slice(1)).toMatchObject([{ key: 'pump', params: { did: '1' } }])
  unmount()
})

test('a page’s own header options override the table of pages', async () => {
  const headerLeft = () => <Text>mine</Text>
  Object.assign(screenOf('ManualAdd'), { navigationOptions: { headerLeft } })
  // Options can be a function of the context as well as an object. Without a `title` parameter
  // this one returns undefined, and the usual title "Help" must survive that.
  const title = ({ route }: HeaderContext) => ({ title: route.params?.title })
  Object.assign(screenOf('FAQ'), { navigationOptions: title })
  const { unmount } = await open(true)
  await go(() => navigation.navigate('FAQ'))
  expect(screen.getByText('Help')).toBeTruthy()
  await go(() => navigation.navigate('FAQ', { title: 'Pump full' }))
  expect(screen.getByText('Pump full')).toBeTruthy()

  const onSearchPress = jest.fn()
  await go(() => navigation.navigate('ManualAdd'))
  expect(screen.getByText('mine')).toBeTruthy()
  expect(screen.getByText('Add by hand')).toBeTruthy()
  // No `onSearchPress` has been passed yet, so this tap reaches no handler; the single call
  // expected below comes from the second tap.
  fireEvent.click(screen.getByTestId('SEARCH'))
  await go(() => navigation.navigate('ManualAdd', { onSearchPress }))
  fireEvent.click(screen.getByTestId('SEARCH'))
  expect(onSearchPress).toHaveBeenCalledTimes(1)
  unmount()
})

test('headers follow light and dark mode', () => {
  // Asks for the header options again on each call, because a stored result would keep the colours
  // of the earlier mode.
  const headerStyle = () =>
    StyleSheet.flatten(
      pageHeader(pages.WifiSelect, screenOf('WifiSelect'), {} as never).headerStyle as object,
    )
  expect(headerStyle()).toMatchObject({ backgroundColor: '#fff' })
  ThemeManager.modeChange('dark')
  expect(headerStyle()).toMatchObject({ backgroundColor: '#000' })
  // The mode outlives this test, so it is set back to light.
  ThemeManager.modeChange('light')
})
