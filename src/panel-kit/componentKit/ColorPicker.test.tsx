import { act, createEvent, fireEvent, render, screen } from '@testing-library/react'
import { ColorPicker } from './ColorPicker'
import { pointAt } from './circle'

/** Reports a view's layout as soon as it is observed. */
class ObserverAtOnce {
  readonly tell: (entries: { target: unknown }[]) => void
  constructor(tell: (entries: { target: unknown }[]) => void) {
    this.tell = tell
  }
  observe(target: unknown) {
    this.tell([{ target }])
  }
  unobserve() {}
}

const group = (innerRadiusWeight: number, outerRadiusWeight: number, colors: string[]) => ({
  innerRadiusWeight,
  outerRadiusWeight,
  colors,
})
const groups = [group(0, 40, ['white', 'black']), group(50, 100, ['red', 'green', 'blue', 'yellow'])]

test('each new colour is reported during a drag, and the last one again when it ends', () => {
  jest.useFakeTimers()
  Object.assign(window, { ResizeObserver: ObserverAtOnce })
  const said: string[] = []
  render(
    <ColorPicker
      width={200}
      offset={{ x: 0, y: -60 }}
      colorsGroups={groups}
      selectedColor="red"
      onChange={({ fill, type }) => said.push(`${fill} ${type}`)}
      onAfterChange={({ fill }) => said.push(`at last ${fill}`)}
    />,
  )
  act(() => jest.runAllTimers())
  const wheel = screen.getByTestId('COLOR_PICKER_red')
  let timeStamp = 0
  const finger = (name: 'mouseDown' | 'mouseMove' | 'mouseUp', fraction: number, weight = 80) => {
    const { x, y } = pointAt(100, weight, fraction)
    const buttons = name === 'mouseUp' ? 0 : 1
    const event = createEvent[name](wheel, { clientX: x, clientY: y + 60, buttons })
    // PanResponder ignores a move with the same time stamp as the one before.
    fireEvent(wheel, Object.defineProperty(event, 'timeStamp', { value: ++timeStamp }))
  }
  const heard = () => said.splice(0)

  // A first touch doesn't report the colour that is already selected; one after a release does.
  finger('mouseDown', 0.1)
  finger('mouseUp', 0.1)
  expect(heard()).toEqual(['at last red'])
  jest.advanceTimersByTime(200)
  finger('mouseDown', 0.1)
  expect(heard()).toEqual(['red outer'])

  // Of moves in quick succession only the last one is reported, after a pause.
  finger('mouseMove', 0.3)
  finger('mouseMove', 0.6)
  expect(heard()).toEqual([])
  jest.advanceTimersByTime(100)
  expect(heard()).toEqual(['blue outer'])
  finger('mouseMove', 0.9)
  finger('mouseUp', 0.9)
  expect(heard()).toEqual(['yellow outer', 'at last yellow'])

  // The centre only shows the selected colour: touching it reports nothing.
  jest.advanceTimersByTime(200)
  heard()
  finger('mouseDown', 0.2, 20)
  finger('mouseUp', 0.2, 20)
  expect(heard()).toEqual([])
})
