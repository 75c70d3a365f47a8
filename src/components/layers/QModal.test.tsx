/*
 * Checks layers in a browser-like document: their order, who may close them, the name that screen
 * readers get and the room left by the keyboard. Keyboard events are sent by hand through captured
 * listeners.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { Keyboard, Text } from 'react-native'
import { DialogModal } from './DialogModal'
import { QModal } from './QModal'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const texts = () => document.body.textContent

test('the latest layer lies on top, and a lower level waits for a higher one', () => {
  // `open` names the visible layers of level 10, and `lower` asks for the one of level 9. 'a' is
  // rendered before 'b', so the order on screen can't simply come from the order of rendering.
  const layers = (open: string, lower = false) => (
    <>
      {['a', 'b'].map((name) => (
        <QModal key={name} visible={open.includes(name)} level={10}>
          <Text>{name}</Text>
        </QModal>
      ))}
      <QModal visible={lower} level={9}>
        <Text>lower</Text>
      </QModal>
    </>
  )
  const page = render(layers('b'))
  // 'a' opens after 'b' and must lie on top of it, while the lower layer is asked for but has to
  // wait.
  page.rerender(layers('ab', true))
  expect(texts()).toBe('ba')
  page.rerender(layers('', true))
  jest.runAllTimers()
  // The timers ran outside `act`; rendering again lets their changes reach the document before it
  // is read.
  page.rerender(layers('', true))
  expect(texts()).toBe('lower')
})

test('only the caller closes a dialog; its buttons report their index, a disabled one nothing', () => {
  const onClick = jest.fn()
  const buttons = [
    { text: 'No', onClick },
    { text: 'Later', onClick, disabled: true },
    { text: 'Yes', onClick },
  ]
  const page = render(<DialogModal visible title="Leave?" buttons={buttons} />)
  fireEvent.keyUp(document, { key: 'Escape' })
  for (const { text } of buttons) fireEvent.click(page.getByText(text))
  // The disabled button has index 1, which is missing here: indexes count all buttons, not just
  // the enabled ones.
  expect(onClick.mock.calls).toEqual([[0], [2]])
  // Throws if the dialog has gone, so this proves that neither Escape nor a button closed it.
  page.getByText('Leave?')
})

const buttons = [{ text: 'Stay' }, { text: 'Go' }]
// Each row holds the expected name and a layer. The title comes before the content, buttons count
// only if there is no other text, and a label replaces the visible text.
test.each([
  ['Leave?', <DialogModal key="" title="Leave?" content="It isn’t saved." buttons={buttons} visible />],
  ['It isn’t saved.', <DialogModal key="" content="It isn’t saved." buttons={buttons} visible />],
  ['Stay, Go', <DialogModal key="" buttons={buttons} visible onPressOutside={() => {}} />],
  [
    'January 2027',
    <QModal key="short" visible>
      <Text accessibilityLabel="January 2027">Jan</Text>
    </QModal>,
  ],
])('screen readers get the name of a layer: %s', (name, layer) => {
  render(layer).getByRole('dialog', { name })
})

test('a layer ends where the phone’s keyboard begins', () => {
  // Collects the listeners by event name, so that the test can show and hide a keyboard itself.
  const listeners: Record<string, (event: object) => void> = {}
  Keyboard.scheduleLayoutAnimation = jest.fn()
  jest.spyOn(Keyboard, 'addListener').mockImplementation((name, listener) => {
    listeners[name] = listener as never
    return { remove: jest.fn() } as never
  })
  const page = render(
    <QModal visible>
      <Text>name</Text>
    </QModal>,
  )
  // The text's parent is the element whose height the layer limits to the keyboard's top.
  const lowest = () => getComputedStyle(page.getByText('name').parentElement!).maxHeight
  act(() => listeners.keyboardDidShow({ endCoordinates: { screenY: 500 } }))
  expect(lowest()).toBe('500px')
  act(() => listeners.keyboardDidHide({ endCoordinates: { screenY: 800 } }))
  expect(lowest()).not.toBe('500px')
})
