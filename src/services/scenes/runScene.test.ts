import * as api from '../rest/scenes'
import { saying } from '../saying'
import { Toast } from '../toast'
import { runScene } from './runScene'

test('a scene that was tapped again runs once, and who waits sees it', async () => {
  jest.useFakeTimers()
  let answer = (_: { success: boolean }) => {}
  const run = jest.spyOn(api, 'runManual').mockImplementation(() => new Promise((end) => (answer = end)))
  const success = jest.spyOn(Toast, 'success').mockImplementation()
  const taps = [runScene(1, 7), runScene(1, 7)]
  jest.advanceTimersByTime(1000)
  expect(saying.loading).toBeTruthy()
  answer({ success: true })
  await Promise.all(taps)
  expect([run.mock.calls.length, success.mock.calls.length, saying.loading]).toEqual([1, 1, undefined])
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
