import { ports } from '../ports'
import * as api from '../rest/scenes'
import { Toast } from '../toast'
import { toastState } from '../toastState'
import { runScene } from './runScene'

test('a double tap runs a scene once, and a slow one shows the loading box', async () => {
  jest.useFakeTimers()
  let answer = (_: { success: boolean }) => {}
  const run = jest.spyOn(api, 'runManual').mockImplementation(() => new Promise((end) => (answer = end)))
  const success = jest.spyOn(Toast, 'success').mockImplementation()
  const taps = [runScene(1, 7), runScene(1, 7)]
  jest.advanceTimersByTime(1000)
  expect(toastState.loading).toBeTruthy()
  answer({ success: true })
  await Promise.all(taps)
  expect([run.mock.calls.length, success.mock.calls.length, toastState.loading]).toEqual([1, 1, undefined])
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

test.each([
  ['reports the scene’s values', { switch: true, work_mode: 'Sterilise' }, [1, 0]],
  ['reports other values', { switch: false, work_mode: 'Sterilise' }, [0, 1]],
  ['reports nothing', {}, [0, 1]],
])('the result after a lost answer, when the appliance %s', async (_what, reported, banners) => {
  jest.useFakeTimers()
  const controlDevice = { groupOrSno: 'A', cmds: [{ attrs: '{"switch":true,"work_mode":0}' }] }
  const later = { ...controlDevice, groupOrSno: 'B' }
  const actions = [
    { sort: 1, delay: 60_000, controlDevice: later },
    { sort: 0, delay: 0, controlDevice },
  ]
  jest.spyOn(api, 'queryManualDetail').mockResolvedValue({ success: true, data: { actions } } as never)
  const run = jest.spyOn(api, 'runManual').mockReset().mockResolvedValue({ success: false, code: 0 })
  ports.reportedValues = (sno) => (sno === 'A' ? reported : {})
  const seen = (['success', 'error'] as const).map((kind) => jest.spyOn(Toast, kind).mockReset())
  const ended = runScene(1, 8)
  await jest.advanceTimersByTimeAsync(5000)
  await ended
  expect(seen.map(({ mock }) => mock.calls.length)).toEqual(banners)
  expect(run).toHaveBeenCalledTimes(1)
  jest.useRealTimers()
})
