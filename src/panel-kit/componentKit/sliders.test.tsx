/*
 * Checks the arithmetic of the sliders first as plain functions, then the behaviour of the
 * rendered components. The cases centre on the limits: rounding to steps, equal bounds, the top of
 * a circle, and a panel that renders during a drag or doesn't accept a change. Pixel values assume
 * the bar's height of 280.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { BarSlider, fillAfterDrag, fillOf } from './BarSlider'
import { type CircleRange, movedEnd, nearestEnd } from './CircleSlider'
import { StepSlider } from './StepSlider'
import { SwitchSlider } from './SwitchSlider'
import { fractionOf, stepAt } from './steps'

// The results are computed while the table is built, before a test runs. For the first, 0.52 of 30
// to 80 is 56, which is 5.2 steps above 30; 5 steps give 55. In the third, the steps end at 9, but
// a fraction of 1 returns the bound itself.
test.each<[string, number, number]>([
  ['the nearest step', stepAt(0.52, 30, 80, 5), 55],
  ['no rounding error in the decimals', stepAt(0.31, 0, 1, 0.1), 0.3],
  ['the upper bound, although no step ends there', stepAt(1, 0, 10, 3), 10],
  ['below the range', stepAt(-2, 0, 10, 3), 0],
  ['without steps', stepAt(0.25, 0, 1), 0.25],
  ['equal bounds', stepAt(0.7, 5, 5, 1), 5],
  ['a value between equal bounds', fractionOf(5, 5, 5), 0],
])('slider: %s', (_, value, expected) => expect(value).toBe(expected))

test('a bar is filled up to its value and follows the finger', () => {
  const range = { min: 0, max: 100 }
  const start = fillOf({ ...range, initVal: 20 })
  // 20 % of 280 is 56, and the rest, 224, lies above the fill.
  expect(start).toEqual({ top: 224, activeHeight: 56, value: 20 })
  // The fill never gets lower than 12, even at the minimum.
  expect(fillOf({ ...range, initVal: 0 })).toEqual({ top: 268, activeHeight: 12, value: 0 })
  expect(fillOf({ ...range, initVal: 100 })).toEqual({ top: 0, activeHeight: 280, value: 100 })
  // Equal bounds must not lead to a division by zero: the fill is minimal and the value is the
  // bound.
  expect(fillOf({ min: 40, max: 40, initVal: 40 })).toEqual({ top: 268, activeHeight: 12, value: 40 })
  // Upwards is negative. The fill grows from 56 to 112, which is 40 % of 280.
  expect(fillAfterDrag(start, -56, range)).toMatchObject({ top: 168, value: 40 })
  // The fill shrinks to 16, and 16 / 280 is 5.7 %, rounded to 6.
  expect(fillAfterDrag(start, 40, range).value).toBe(6)
  // Only 6 would remain, so the fill stops at 12. The value is then 0, not the 4 that 12 / 280
  // would give.
  expect(fillAfterDrag(start, 50, range)).toMatchObject({ activeHeight: 12, value: 0 })
  expect(fillAfterDrag(start, -900, range)).toMatchObject({ top: 0, value: 100 })
})

test('a render by the panel keeps the value during a drag, and sets it afterwards', () => {
  const changeEnd = jest.fn()
  const { rerender } = render(<BarSlider initVal={20} changeEnd={changeEnd} />)
  const bar = screen.getByRole('slider')
  fireEvent.mouseDown(bar, { clientX: 10, clientY: 200 })
  // 56 upwards from 200, so the value goes from 20 to 40.
  fireEvent.mouseMove(bar, { clientX: 10, clientY: 144, buttons: 1 })
  // This render still passes the old value, and must not pull the bar away from the finger.
  rerender(<BarSlider initVal={20} changeEnd={changeEnd} />)
  fireEvent.mouseUp(bar, { clientX: 10, clientY: 144 })
  expect(changeEnd.mock.calls).toEqual([[40]])
  expect(bar.getAttribute('aria-valuenow')).toBe('40')
  // After the drag the panel's value wins, although the property hasn't changed since the last
  // render. A panel that wants to keep 40 has to pass it.
  rerender(<BarSlider initVal={20} changeEnd={changeEnd} />)
  expect(bar.getAttribute('aria-valuenow')).toBe('20')
})

const range = (startPrecent: number, endPrecent: number): CircleRange => ({ startPrecent, endPrecent })

// A jump across the top isn't followed: from 0.9 to 0.05 the end stops at 1 instead of starting
// again near 0, and the start, going from 0.1 to 0.95, stops at 0. An end also stops where it
// meets the other one, as 0.55 does at 0.4.
test.each<[string, CircleRange, CircleRange]>([
  ['an end follows the finger', movedEnd(range(0.1, 0.9), 'endPrecent', 0.6), range(0.1, 0.6)],
  ['an end stops at the top', movedEnd(range(0.1, 0.9), 'endPrecent', 0.05), range(0.1, 1)],
  ['an end at the top can’t be dragged past it', movedEnd(range(0.1, 1), 'endPrecent', 0.2), range(0.1, 1)],
  ['the start stops at the top too', movedEnd(range(0.1, 0.9), 'startPrecent', 0.95), range(0, 0.9)],
  ['ends never cross', movedEnd(range(0.1, 0.4), 'startPrecent', 0.55), range(0.4, 0.4)],
])('circle: %s', (_, moved, expected) => expect(moved).toEqual(expected))

test('a touch grabs the nearest end, and of two at the same place the one that can follow it', () => {
  const both = ['startPrecent', 'endPrecent'] as const
  const grabbedEnd = (of: CircleRange, at: number) => nearestEnd(of, at, [...both])
  // Distance is measured around the circle: 0.98 is 0.08 from the end, but 0.12 from the start,
  // across the top.
  expect(grabbedEnd(range(0.1, 0.9), 0.98)).toBe('endPrecent')
  expect(grabbedEnd(range(0.1, 0.9), 0.02)).toBe('startPrecent')
  // With both at 0.4, a touch beyond them can only be followed by the end, and one before them
  // only by the start.
  expect(grabbedEnd(range(0.4, 0.4), 0.41)).toBe('endPrecent')
  expect(grabbedEnd(range(0.4, 0.4), 0.39)).toBe('startPrecent')
  // At 1 the end can't go further, so the start is taken though the touch lies just past the top.
  // At 0 it is the other way round.
  expect(grabbedEnd(range(1, 1), 0.01)).toBe('startPrecent')
  expect(grabbedEnd(range(0, 0), 0.99)).toBe('endPrecent')
  // Only the listed ends can be grabbed, even if the touch is exactly on the other one.
  expect(nearestEnd(range(0.1, 0.9), 0.1, ['endPrecent'])).toBe('endPrecent')
})

test('the buttons of a step slider stop at its bounds and are disabled by default', () => {
  const onChange = jest.fn()
  const sides = { min: 30, max: 80, renderLeft: '-', renderRight: '+', onChange }
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
  const { rerender } = render(<StepSlider {...sides} value={30} disabled={false} />)
  // At the lower bound the callback still comes, with the unchanged 30.
  press('-')
  rerender(<StepSlider {...sides} value={79} step={5} disabled={false} />)
  // 79 + 5 would be 84, so the upper bound is reported.
  press('+')
  rerender(<StepSlider {...sides} min={0} value={0.3} step={0.1} disabled={false} />)
  // In floating point 0.3 - 0.1 is 0.19999999999999998, which must be reported as 0.2.
  press('-')
  rerender(<StepSlider {...sides} value={50} />)
  // Without `disabled={false}` this press adds no fourth call.
  press('+')
  expect(onChange.mock.calls).toEqual([[30], [80], [0.2]])
})

test('a switch moves back when the panel refuses the change', () => {
  jest.useFakeTimers()
  const onPress = jest.fn()
  // The mock never passes a new `value`, which is how a panel refuses.
  render(<SwitchSlider value onPress={onPress} />)
  const rocker = screen.getByRole('switch')
  fireEvent.click(rocker)
  // By now the panel has been told `false`; the next 150 ms pass without a new value, and the
  // rocker returns to its place for `true`.
  act(() => void jest.advanceTimersByTime(150))
  expect(onPress.mock.calls).toEqual([[false]])
  act(() => void jest.advanceTimersByTime(150))
  expect((rocker.firstChild as HTMLElement).style.transform).toBe('translateY(0px)')
  jest.useRealTimers()
})
