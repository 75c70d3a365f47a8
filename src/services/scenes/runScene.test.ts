/*
 * Taps a scene twice with a faked server and clock, and checks that one request, one success
 * message and the loading box result.
 */
import * as api from '../rest/scenes'
import { Toast } from '../toast'
import { toastState } from '../toastState'
import { runScene } from './runScene'

test('a double tap runs a scene once, and a slow one shows the loading box', async () => {
  jest.useFakeTimers()
  let answer = (_: { success: boolean }) => {}
  // The request stays open until the test calls `answer`.
  const run = jest.spyOn(api, 'runManual').mockImplementation(() => new Promise((end) => (answer = end)))
  const success = jest.spyOn(Toast, 'success').mockImplementation()
  const taps = [runScene(1, 7), runScene(1, 7)]
  jest.advanceTimersByTime(1000)
  expect(toastState.loading).toBeTruthy()
  answer({ success: true })
  await Promise.all(taps)
  expect([run.mock.calls.length, success.mock.calls.length, toastState.loading]).toEqual([1, 1, undefined])
  // Time adds up: a tap 170 ms after the answer is still ignored, while one at 670 ms starts the
  // second run.
  for (const [pause, runs] of [
    [170, 1],
    [500, 2],
  ]) {
    jest.advanceTimersByTime(pause)
    void runScene(1, 7)
    expect(run).toHaveBeenCalledTimes(runs)
  }
  jest.useRealTimers()
})
