/*
 * Renders pieces of the panel kit in a browser-like page and checks what a panel relies on: open
 * modals, injected values, default properties and pictures from its own folder. Most checks look
 * for the visible text; those for pictures search the markup for the full address.
 */
import { fireEvent, render, waitFor } from '@testing-library/react'
import { makeAutoObservable } from 'mobx'
import { act, type ComponentType } from 'react'
import { Text } from 'react-native'
import { PanelFolder } from '@/components/TemplateImage'
import { Circleboard } from '@/panel-kit/Circleboard'
import { IconButton } from '@/panel-kit/IconButton'
import { NonePage } from '@/panel-kit/NonePage'
import { PopupMenuButton } from '@/panel-kit/PopupIconMenu'
import { StepSlider } from '@/panel-kit/StepSlider'
import { files } from '@/platform/files'
import { inject, Provider } from './injection'
import { react } from './react'
import { screenKit } from './screenKit'
import { TabBar } from './TabBarKit'

test('a modal is open unless it is told otherwise, and says when it is there', async () => {
  const Modal = screenKit.Modal as ComponentType<any>
  const onShow = jest.fn()
  const page = render(
    <Modal onShow={onShow}>
      <Text>content</Text>
    </Modal>,
  )
  // Lets effects and promises that are still pending after the render finish, before `onShow` is
  // counted.
  await act(async () => {})
  page.getByText('content')
  expect(onShow).toHaveBeenCalledTimes(1)
})

test('a component gets what is given by name, or what a function reads of it', () => {
  const pump = makeAutoObservable({
    level: 3,
    // Needs `this`, so it must be called on the pump, as the `onPress` below does. MobX makes it
    // an action and `level` observable.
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

test('default properties count for every kind of component', () => {
  const Line = ({ unit, value }: any) => <Text>{value + unit}</Text>
  Line.defaultProps = { unit: '℃', value: 37 }
  // An explicit undefined counts as missing, so `value` becomes 37, while the given unit wins over
  // the default: 37 and % make "37%".
  const page = render(react.createElement(Line, { value: undefined, unit: '%' }))
  page.getByText('37%')
  // The memo wrapper has defaults of its own, and they are applied before those of `Line`: `value`
  // is 1, not 37.
  page.rerender(
    react.createElement(Object.assign(react.memo(Line), { defaultProps: { value: 1 } }), { unit: '' }),
  )
  page.getByText('1')
})

/**
 * The cast lets one path stand for the picture properties of all these components, whatever type
 * each declares.
 */
const picture = 'img/a.png' as never
// The rows pass the picture through differently named properties. Circleboard has two rows because
// its animated image and its background are separate properties.
test.each([
  ['IconButton', <IconButton key="" ImgSourcce={picture} />],
  ['NonePage', <NonePage key="" source={picture} />],
  ['StepSlider', <StepSlider key="" title="Heat" titleImg={picture} />],
  ['Circleboard', <Circleboard key="" isBoxShadow={false} isAnimate animateImage={picture} />],
  ['the background of Circleboard', <Circleboard key="" isBoxShadow={false} inRoundbg={picture} />],
  ['PopupMenuButton', <PopupMenuButton key="" text="Heat" icon={picture} />],
  ['TabBar', <TabBar key="" tabs={[{ key: 'heat', icon: picture }]} />],
])('%s finds a picture in the panel’s own folder', async (_name, piece) => {
  jest.spyOn(files, 'uri').mockImplementation(async (path) => `https://${path}`)
  const { container } = render(<PanelFolder value="panels/one">{piece}</PanelFolder>)
  // The address comes from a promise, so it isn't in the markup right after the render.
  await waitFor(() => expect(container.innerHTML).toContain('https://panels/one/img/a.png'))
})
