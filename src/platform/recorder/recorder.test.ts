/*
 * Runs the phone recorder on a fake phone that consists of a set of files, a count of microphones
 * that are on and a list of the audio modes set. `phoneOf` resets this state and loads the
 * recorder for one platform. The tests then compare the whole state, so that a file, microphone or
 * mode left behind is noticed.
 */
import type { Recorder } from './types'

/** The phone's state: its files, and how many microphones are on. */
const files = new Set<string>()
const folder = 'file:///cache/Audio/'
const phone = { on: 0, modes: [] as boolean[], refuses: '' }

/**
 * Creates its file when it is prepared, and fails to stop if it never recorded; the recorder has
 * to cope with both.
 */
class AudioRecorder {
  uri = ''
  private readonly name: string
  private isOn = false
  constructor({ fileName, extension }: { fileName: string; extension: string }) {
    this.name = `${folder}${fileName}${extension}`
  }
  async prepareToRecordAsync() {
    this.uri = this.name
    files.add(this.uri)
    // The file exists before the refusal, so a test can tell whether the recorder deletes it. The
    // 'none' set by `phoneOf` matches no file name here.
    if (this.uri.endsWith(phone.refuses)) throw new Error('This phone can’t write such a file')
  }
  record() {
    this.isOn = true
    phone.on++
  }
  async stop() {
    if (!this.isOn) throw new Error('Nothing to stop')
    this.release()
  }
  release() {
    // `stop` has already released it when the recorder calls this again. The check keeps the count
    // at 0 then, instead of -1.
    if (this.isOn) phone.on--
    this.isOn = false
  }
}

class File {
  readonly uri: string
  constructor(uri: string) {
    this.uri = uri
  }
  get exists() {
    return files.has(this.uri)
  }
  get name() {
    return this.uri.slice(folder.length)
  }
  get parentDirectory() {
    return { list: () => [...files].map((uri) => new File(uri)) }
  }
  delete() {
    files.delete(this.uri)
  }
}

function phoneOf(system: 'ios' | 'android'): Recorder {
  files.clear()
  Object.assign(phone, { on: 0, modes: [], refuses: 'none' })
  // The recorder chooses its formats and delay while it loads, so each platform needs a fresh copy
  // of the module, loaded after the mocks are in place.
  jest.resetModules()
  // `doMock` isn't moved to the top of the file as `mock` is, and can therefore use `system`.
  jest.doMock('react-native-web/dist/exports/Platform', () => ({ __esModule: true, default: { OS: system } }))
  jest.doMock('../permissions', () => ({ permissions: {} }))
  jest.doMock('expo-crypto', () => ({ randomUUID: () => `${Math.random()}` }))
  jest.doMock('expo-file-system', () => ({ File }))
  jest.doMock('expo-audio', () => ({
    ...jest.requireActual('expo-audio/build/RecordingConstants'),
    AudioModule: { AudioRecorder },
    setAudioModeAsync: async ({ allowsRecording }: { allowsRecording: boolean }) =>
      void phone.modes.push(allowsRecording),
  }))
  return require('./index.ts').recorder
}

test.each(['ios', 'android'] as const)('%s: a recording leaves its file and nothing else', async (system) => {
  const recorder = phoneOf(system)
  // The first has the recorder's prefix and must be gone after the next start; the second lacks it
  // and must stay.
  const [left, foreign] = [`${folder}speech-of-an-app-that-was-ended.m4a`, `${folder}a-panel's.m4a`]
  files.add(left).add(foreign)
  const recording = await recorder.start(new AbortController().signal)
  expect(phone.on).toBe(1)
  const uri = (await recording.stop())!
  expect([phone.on, phone.modes, [...files]]).toEqual([0, [true, false], [foreign, uri]])
  await recorder.remove(uri)
  // The second removal shows that a missing file is no error.
  await recorder.remove(uri)
  expect([...files]).toEqual([foreign])
})

test('the microphone stays off if the press ends before it is ready', async () => {
  const recorder = phoneOf('android')
  const press = new AbortController()
  const starting = recorder.start(press.signal)
  // `start` has only reached its first `await` by now, so the abort comes before the check that
  // guards `record`.
  press.abort()
  const record = jest.spyOn(AudioRecorder.prototype, 'record')
  await recorder.remove((await (await starting).stop())!)
  expect(record).not.toHaveBeenCalled()
  expect([phone.modes, files.size]).toEqual([[true, false], 0])
})

test('an iPhone that can’t write .m4a files writes .wav files; on Android the start fails', async () => {
  const iphone = phoneOf('ios')
  phone.refuses = '.m4a'
  expect(await (await iphone.start(new AbortController().signal)).stop()).toMatch(/\.wav$/)
  // Only the .wav file is left: the refused .m4a file was deleted before the next attempt.
  expect(files.size).toBe(1)

  const android = phoneOf('android')
  phone.refuses = '.m4a'
  // Android has a single format, so one refusal leaves nothing else to try.
  await expect(android.start(new AbortController().signal)).rejects.toThrow()
  expect([phone.on, phone.modes, files.size]).toEqual([0, [true, false], 0])
})
