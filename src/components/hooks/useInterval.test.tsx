/*
 * Runs the countdown hook on fake timers and a fake clock, including jumps of that clock forwards
 * and backwards.
 */
import { act, renderHook } from '@testing-library/react'
import { useInterval } from './useInterval'

jest.useFakeTimers()

test('the countdown shows every second down to 0, rests, and starts again from a new value', () => {
  const { result, unmount } = renderHook(() => useInterval())
  // Each second gets its own `act`, so that React draws and runs effects between the ticks.
  const after = (seconds: number) => {
    for (let i = 0; i < seconds; i++) act(() => jest.advanceTimersByTime(1000))
    return result.current[0]
  }
  const set = (value: number) => act(() => result.current[1](value))
  expect(after(2)).toBe(-1)
  set(2)
  expect([after(0), after(1), after(1), after(1), after(2)]).toEqual([2, 1, 0, -1, -1])
  set(60)
  after(3)
  set(9)
  expect(after(1)).toBe(8)
  // Four seconds in another app, where no timer runs.
  jest.setSystemTime(Date.now() + 4000)
  // 8 were left; four seconds away and one tick leave 3.
  expect(after(1)).toBe(3)
  set(9)
  jest.setSystemTime(Date.now() - 3600_000)
  // With the clock an hour back, counting goes on from the last number shown.
  expect([after(1), after(1)]).toEqual([8, 7])
  set(-1)
  // Resting at -1 leaves no timer running.
  expect(jest.getTimerCount()).toBe(0)
  set(5)
  unmount()
  expect(jest.getTimerCount()).toBe(0)
})
