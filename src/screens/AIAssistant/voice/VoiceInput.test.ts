/*
 * Drives `VoiceInput` and the recorder inside it against a simulated phone with a fake clock.
 * Permission, access and recording start take 10 ms each, so a recording begins about 30 ms after
 * the press. A test calls `press()` without awaiting it, moves the clock with `pass()` and then
 * ends the press. The mocked recorder keeps count in `phone`, which shows whether a microphone or
 * a file is left over.
 */
import { appLife } from '@/platform/appLife'
import { recorder } from '@/platform/recorder'
import { speechToText } from '@/services/assistant/assistant'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { Toast } from '@/services/toast'
import { VoiceInput } from './VoiceInput'

jest.mock('@/services/toast')
jest.mock('@/services/assistant/assistant', () => ({ speechToText: jest.fn() }))
jest.mock('@/platform/recorder', () => ({
  recorder: { isAllowed: jest.fn(), start: jest.fn(), remove: jest.fn() },
}))

/** Milliseconds that each mocked call to the phone takes. */
const STEP = 10
const pass = (time: number) => jest.advanceTimersByTimeAsync(time)
const slowly = <T>(value: T) => new Promise<T>((resolve) => setTimeout(resolve, STEP, value))

const phone = { microphones: 0, most: 0, begun: 0, files: new Set<string>() }
const takeWords = jest.fn()
let voice: VoiceInput
let close: () => void
let leave: () => void

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  Object.assign(phone, { microphones: 0, most: 0, begun: 0 })
  phone.files.clear()
  jest
    .spyOn(PermissionUtil, 'hasPermission')
    .mockImplementation(() => slowly({ permission: true, status: 'granted' }))
  jest.mocked(recorder.isAllowed).mockImplementation(() => slowly(true))
  // The microphone counts as on only after the delay, and as off only after the delay in `stop()`.
  // A recording started before the former one had stopped would therefore raise `most` to 2.
  jest.mocked(recorder.start).mockImplementation(async () => {
    await slowly(0)
    phone.most = Math.max(phone.most, ++phone.microphones)
    const uri = `speech-${++phone.begun}`
    phone.files.add(uri)
    return {
      async stop() {
        await slowly(0)
        phone.microphones--
        return uri
      },
    }
  })
  jest.mocked(recorder.remove).mockImplementation(async (uri) => void phone.files.delete(uri))
  jest.mocked(speechToText).mockImplementation(() => slowly({ success: true, data: { text: '怎么冲奶' } }))
  jest.spyOn(appLife, 'onStateChange').mockImplementation((listener) => {
    leave = () => listener('background')
    return () => {}
  })
  voice = new VoiceInput({ isSending: false, takeWords })
  close = voice.open()
})
afterEach(() => jest.useRealTimers())

const ends = {
  'the finger lifts': () => voice.release(),
  'the system takes over the touch': () => voice.giveUp(),
  'the app leaves the front': () => leave(),
  'the page closes': () => close(),
  'a second press follows and ends at once': () => {
    void voice.press(500)
    voice.release()
  },
}

test.each(Object.entries(ends))('%s at any moment: no microphone stays on, no file stays', async (_, end) => {
  // Tries 0, 5, 10 and so on up to 50 ms: in the middle of each step, on its boundary, and after
  // the recording has begun.
  for (let moment = 0; moment <= 5 * STEP; moment += STEP / 2) {
    void voice.press(500)
    await pass(moment)
    end()
    await pass(61_000)
    expect([moment, phone.microphones, [...phone.files], voice.stage]).toEqual([moment, 0, [], 'idle'])
  }
  expect(phone.most).toBe(1)
  expect(speechToText).not.toHaveBeenCalled()
})

test('a press that ended before its recording began isn’t continued by the next one', async () => {
  void voice.press(500)
  // At 25 ms `recorder.start()` of the first press is still under way. It ends at 30 ms, and that
  // recording has to be discarded before the second one starts.
  await pass(25)
  voice.release()
  void voice.press(500)
  await pass(2000)
  expect([phone.most, phone.microphones, voice.stage]).toEqual([1, 1, 'recording'])
  voice.release()
  await pass(100)
  expect([phone.microphones, phone.files.size]).toEqual([0, 0])
  expect(takeWords.mock.calls).toEqual([['怎么冲奶']])
})

test('after a minute the recording ends by itself, once', async () => {
  void voice.press(500)
  // The recording begins at about 30 ms, so its limit falls at 60,030 ms and the text arrives some
  // 20 ms later. The `release()` below then finds the stage idle.
  await pass(60_100)
  voice.release()
  await pass(100)
  expect([phone.microphones, phone.files.size]).toEqual([0, 0])
  expect(takeWords).toHaveBeenCalledTimes(1)
})

test('sliding up before the microphone is on cancels the recording, too', async () => {
  void voice.press(500)
  voice.move(400)
  await pass(2000)
  voice.release()
  await pass(100)
  expect(takeWords).not.toHaveBeenCalled()
})

test('letting go 81 points above the press cancels the recording, 80 points above it doesn’t', async () => {
  // The press starts at 500: 500 - 419 = 81 exceeds the distance of 80, 500 - 420 = 80 doesn't.
  // The second number counts the calls so far, over both rounds.
  for (const [y, words] of [
    [419, 0],
    [420, 1],
  ]) {
    void voice.press(500)
    await pass(2000)
    // Goes past the limit in both rounds, so the second also shows that sliding back down
    // withdraws the cancelling.
    voice.move(419)
    expect(voice.willCancel).toBe(true)
    voice.move(y)
    voice.release()
    await pass(100)
    expect(takeWords).toHaveBeenCalledTimes(words)
    expect(phone.files.size).toBe(0)
  }
})

test('each failure shows its own message, and the button can be pressed again', async () => {
  const hold = async (time: number) => {
    void voice.press(500)
    await pass(time)
    voice.release()
    await pass(100)
    expect([voice.stage, phone.microphones, phone.files.size]).toEqual(['idle', 0, 0])
  }
  // The recording lasts about 870 of these 900 ms, which is under the minimum of 1000.
  await hold(900)
  expect(Toast.info).toHaveBeenCalledTimes(1)
  expect(speechToText).not.toHaveBeenCalled()

  jest.mocked(recorder.isAllowed).mockResolvedValueOnce(false)
  await hold(2000)
  jest.mocked(recorder.start).mockRejectedValueOnce(new Error('no microphone'))
  await hold(2000)
  jest.mocked(speechToText).mockResolvedValueOnce({ success: false })
  await hold(2000)
  jest.mocked(speechToText).mockRejectedValueOnce(new Error('no file'))
  await hold(2000)
  const messages = jest.mocked(Toast.error).mock.calls.map(([text]) => text)
  expect(new Set(messages).size).toBe(4)
  expect(takeWords).not.toHaveBeenCalled()
})
