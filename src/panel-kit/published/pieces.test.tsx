/*
 * Collects components that panels can use from several tables and mounts each one inside a
 * navigator, first without properties and then with the flags that open modals. It presses the
 * buttons it finds, lets time pass and unmounts the page. A component passes if no error has
 * reached the window in either round.
 */
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { act, fireEvent, render } from '@testing-library/react'
import { type ComponentType, createRef } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { templateComponents } from '@/panel-kit/templateComponents/templateComponents'
import { panelRuntime } from '@/services/panels/runtime'
import { components, libraries } from './libraries'
import type { PanelName } from './names'

jest.useFakeTimers()
// Set directly, as the loader that normally does this isn't run here.
panelRuntime.components = components

type Piece = [name: string, Component: ComponentType<any>]

/** All components in a table, including the members of nested sets. */
const piecesOf = (table: object): Piece[] =>
  Object.entries(table).flatMap(([name, member]) => {
    // Leaves out names in lower case, such as hooks and helper functions, and members without a
    // value.
    if (!/^[A-Z]|^default$/.test(name) || !member) return []
    // Components from `memo` or `forwardRef` are objects with a `$$typeof`. Without this check
    // they would be searched like a nested set.
    if (typeof member === 'function' || member.$$typeof) return [[name, member]]
    return piecesOf(member).map(([part, Component]): Piece => [`${name}.${part}`, Component])
  })

/**
 * These libraries are tables of components. Those in `single` are a component themselves, so they
 * are put into a table under their own name before the search.
 */
const sets: PanelName[] = ['ComponentKit', 'PopupMenuKit', 'TabBarKit', 'Shadows']
const single: PanelName[] = ['ShadowView', 'WaveView', 'DatePicker', 'DateTimePicker', 'Tooltip', 'BlurView']
const { Image, ImageBackground, Modal } = libraries.ReactNative() as Record<string, unknown>
/** Components of libraries that document which properties they need. */
const NEED_PROPERTIES = ['LinearGradient', 'SwipeRow', 'AbstractChart']

const pieces = [
  ...piecesOf(templateComponents),
  ...sets.flatMap((name) => piecesOf(libraries[name]() as object)),
  ...piecesOf(Object.fromEntries(single.map((name) => [name, libraries[name]()]))),
  ...piecesOf({ Image, ImageBackground, Modal }),
].filter(([name]) => !NEED_PROPERTIES.includes(name))

const { Navigator, Screen } = createStackNavigator()
/**
 * The asynchronous `act` also lets promises settle, besides the second of fake time.
 */
const settle = () => act(async () => void jest.advanceTimersByTime(1000))

test.each(pieces)('%s renders and can be pressed without properties', async (_name, Component) => {
  const faults: string[] = []
  // An error thrown in a press handler doesn't come out of `fireEvent.click` but arrives as an
  // event at the window, so it has to be collected here.
  const listen = ({ message }: ErrorEvent) => faults.push(message)
  window.addEventListener('error', listen)
  for (const quiet of ['error', 'warn'] as const) jest.spyOn(console, quiet).mockImplementation(() => {})

  for (const open of [{}, { visible: true, isVisible: true }]) {
    const page = render(
      <SafeAreaProvider>
        <NavigationContainer>
          <Navigator screenOptions={{ headerShown: false }}>
            <Screen name="Panel">{() => <Component {...open} ref={createRef()} />}</Screen>
          </Navigator>
        </NavigationContainer>
      </SafeAreaProvider>,
    )
    await settle()
    for (const button of page.queryAllByRole('button')) fireEvent.click(button)
    await settle()
    // The wait after this runs timers that outlive the component, while the listener is still
    // there to catch their errors.
    page.unmount()
    await settle()
  }
  window.removeEventListener('error', listen)
  expect(faults).toEqual([])
})
