import { act, createEvent, fireEvent, render, screen } from '@testing-library/react'
import { ColorPicker } from './ColorPicker'
import { pointAt } from './circle'

/** Reports a view's layout as soon as it is observed. */
class ObserverAtOnce {
  readonly callback: (entries: { target: unknown }[]) => void
  constructor(callback: (entries: { target: unknown }[]) => void) {
    this.callback = callback
  }
  observe(target: unknown) {
    this.callback([{ target }])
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
  const reports: string[] = []
  render(
    <ColorPicker
      width={200}
      offset={{ x: 0, y: -60 }}
      colorsGroups={groups}
      selectedColor="red"
      onChange={({ fill, type }) => reports.push(`${fill} ${type}`)}
      onAfterChange={({ fill }) => reports.push(`at last ${fill}`)}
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
  const takeReports = () => reports.splice(0)

  // A first touch doesn't report the colour that is already selected; one after a release does.
  finger('mouseDown', 0.1)
  finger('mouseUp', 0.1)
  expect(takeReports()).toEqual(['at last red'])
  jest.advanceTimersByTime(200)
  finger('mouseDown', 0.1)
  expect(takeReports()).toEqual(['red outer'])

  // Of moves in quick succession only the last one is reported, after a pause.
  finger('mouseMove', 0.3)
  finger('mouseMove', 0.6)
  expect(takeReports()).toEqual([])
  jest.advanceTimersByTime(100)
  expect(takeReports()).toEqual(['blue outer'])
  finger('mouseMove', 0.9)
  finger('mouseUp', 0.9)
  expect(takeReports()).toEqual(['yellow outer', 'at last yellow'])

  // The centre only shows the selected colour: touching it reports nothing.
  jest.advanceTimersByTime(200)
  takeReports()
  finger('mouseDown', 0.2, 20)
  finger('mouseUp', 0.2, 20)
  expect(takeReports()).toEqual([])
})
