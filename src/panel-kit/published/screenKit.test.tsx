import { fireEvent, render, waitFor } from '@testing-library/react'
import { makeAutoObservable } from 'mobx'
import { act, type ComponentType } from 'react'
import { Text } from 'react-native'
import { PanelFolder } from '@/components/pictures/TemplateImage'
import { Circleboard } from '@/panel-kit/componentKit/Circleboard'
import { IconButton } from '@/panel-kit/componentKit/IconButton'
import { NonePage } from '@/panel-kit/componentKit/NonePage'
import { StepSlider } from '@/panel-kit/componentKit/StepSlider'
import { files } from '@/platform/files'
import { navigation } from '@/services/navigation'
import { inject, Provider } from './injection'
import { legacyApis } from './legacyApis'
import { PopupMenuButton } from './PopupMenuKit'
import { react } from './react'
import { screenKit } from './screenKit'
import { TabBar } from './TabBarKit'

test('a modal is open by default, and calls onShow', async () => {
  const Modal = screenKit.Modal as ComponentType<any>
  const onShow = jest.fn()
  const page = render(
    <Modal onShow={onShow}>
      <Text>content</Text>
    </Modal>,
  )
  await act(async () => {})
  page.getByText('content')
  expect(onShow).toHaveBeenCalledTimes(1)
})

// `ByName` shows its own `level`, "more", and gets only `pump` from the provider. A click on it
// raises the level from 3 to 4, and `ByFunction` has to render again because its function has read
// that level.
test('a component gets provided values by name, or those that a function picks', () => {
  const pump = makeAutoObservable({
    level: 3,
    raise() {
      this.level += 1
    },
  })
  const Label = ({ pump, level, text }: any) => <Text onPress={() => pump?.raise()}>{text ?? level}</Text>
  const ByName = inject('pump')(Label)
  const ByFunction = inject(({ pump }: any, { unit }) => ({ text: `${pump.level}${unit}` }))(Label)
  const page = render(
    <Provider pump={pump}>
      <ByName level="more" />
      <ByFunction unit="%" />
    </Provider>,
  )
  page.getByText('3%')
  fireEvent.click(page.getByText('more'))
  page.getByText('4%')
})

test('panels still find what React Native has removed', async () => {
  const ended = jest.fn()
  // Like React Native's present emitters, this one has no method to remove a listener, only the
  // subscription's `remove`.
  const emitter = { addEventListener: () => ({ remove: ended }), currentState: 'active' }
  const AppState = legacyApis.AppState(emitter) as any
  const listener = () => {}
  AppState.addEventListener('change', listener)
  // The listener was never added for `blur`, so nothing may be removed. `currentState` shows that
  // other members of the emitter stay readable.
  AppState.removeEventListener('blur', listener)
  expect([AppState.currentState, ended.mock.calls.length]).toEqual(['active', 0])
  AppState.removeEventListener('change', listener)
  expect(ended).toHaveBeenCalledTimes(1)

  const { runAfterInteractions } = legacyApis.InteractionManager(undefined) as any
  const never = jest.fn()
  // Cancelled at once. Waiting for the next task gives this one the time in which it would have
  // run.
  runAfterInteractions(never).cancel()
  expect(await runAfterInteractions(() => 7)).toBe(7)
  expect(never).not.toHaveBeenCalled()

  const { StyleSheet, ViewPropTypes } = screenKit as any
  expect(StyleSheet.flatten([StyleSheet.absoluteFillObject, { top: 3 }])).toMatchObject({ top: 3, left: 0 })
  // `isRequired` is read because old panels use the entry as a prop type.
  expect(ViewPropTypes.style.isRequired).toBeDefined()
})

// In the first render `value` is undefined and counts as missing, so 37 comes from the defaults,
// while the given `%` wins over `℃`. In the second the memo's own 1 goes before the 37 of the
// inner component, whose `℃` still applies.
test('defaultProps work for function components and for those in memo', () => {
  const Line = ({ unit, value }: any) => <Text>{value + unit}</Text>
  Line.defaultProps = { unit: '℃', value: 37 }
  const page = render(react.createElement(Line, { value: undefined, unit: '%' }))
  page.getByText('37%')
  page.rerender(react.createElement(Object.assign(react.memo(Line), { defaultProps: { value: 1 } })))
  page.getByText('1℃')
})

test('a panel that another page covers ignores the back button', () => {
  const pages = [{ key: 'pump', name: 'TemplateScreen' }]
  // Returns the same array each time, so `push` and `pop` below act as opening and closing a page.
  jest.spyOn(navigation, 'routes').mockImplementation(() => pages)
  const listeners: (() => boolean)[] = []
  const BackHandler = legacyApis.BackHandler({
    // Keeps the wrapped listeners, so that `press` can call them as the back button would.
    addEventListener: (_event: string, listener: () => boolean) => void listeners.push(listener),
  }) as any
  const listen = () => BackHandler.addEventListener('hardwareBackPress', () => true)
  const press = () => listeners.map((listener) => listener())
  listen()
  expect(press()).toEqual([true])
  // The panel's page stays in the list but is no longer the last, so its listener must answer
  // false and leave the press to others.
  pages.push({ key: 'info', name: 'DeviceInfo' })
  // Panels may also add listeners while they are covered.
  listen()
  // The second listener was added under the cover of `DeviceInfo`, yet belongs to the panel's
  // page, the last one whose name ends in `TemplateScreen`. After the `pop` both answer again.
  expect(press()).toEqual([false, false])
  pages.pop()
  expect(press()).toEqual([true, true])
})

/**
 * The cast lets a plain path stand for the different picture types of the components.
 */
const picture = 'img/a.png' as never
test.each([
  ['IconButton', <IconButton key="" ImgSourcce={picture} />],
  ['NonePage', <NonePage key="" source={picture} />],
  ['StepSlider', <StepSlider key="" title="Heat" titleImg={picture} />],
  ['Circleboard', <Circleboard key="" isBoxShadow={false} isAnimate animateImage={picture} />],
  ['the background of Circleboard', <Circleboard key="" isBoxShadow={false} inRoundbg={picture} />],
  ['PopupMenuButton', <PopupMenuButton key="" text="Heat" icon={picture} />],
  ['TabBar', <TabBar key="" tabs={[{ key: 'heat', icon: picture }]} />],
])('%s finds a picture in the panel’s own folder', async (_name, piece) => {
  // Makes the complete path visible in the markup: folder `panels/one` and `img/a.png` have to
  // come out joined.
  jest.spyOn(files, 'uri').mockImplementation(async (path) => `https://${path}`)
  const { container } = render(<PanelFolder value="panels/one">{piece}</PanelFolder>)
  await waitFor(() => expect(container.innerHTML).toContain('https://panels/one/img/a.png'))
})
