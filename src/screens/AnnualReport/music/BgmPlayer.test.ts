/*
 * Tests the music player against a fake app state and fake tracks that record the last call that
 * succeeded. The player is a singleton shared by all tests, so each test begins by stopping it and
 * emptying the track list. Tests set `mockLoad` to delay or fail loading, and `mockLife.tell` to
 * move the app to the background and back.
 */
import type { AppLifeState } from '@/platform/appLife/types'

/**
 * Jest lifts `jest.mock` above the imports and lets its factories use outer variables only if
 * their names start with `mock`.
 */
const mockLife: { state: AppLifeState; tell: (state: AppLifeState) => void } = {
  state: 'active',
  tell: () => {},
}
interface Track {
  state: string
  fail?: string
}
const mockTracks: Track[] = []
let mockLoad: () => Promise<void>

jest.mock('@/platform/appLife', () => ({
  appLife: {
    state: () => mockLife.state,
    onStateChange: (listener: (state: AppLifeState) => void) => {
      // The player subscribes once, in its constructor, so this stays connected for all tests.
      mockLife.tell = (state) => {
        mockLife.state = state
        listener(state)
      }
    },
  },
}))
jest.mock('@/platform/loopingTrack', () => ({
  async loadTrack() {
    // Comes before the push, so a failed load leaves no track in the list.
    await mockLoad()
    const track: Track = { state: 'loaded' }
    mockTracks.push(track)
    const call = (name: string, state: string) => () => {
      // Throws before the state changes: a failed pause leaves the track at 'sounds'.
      if (track.fail === name) throw new Error(name)
      track.state = state
    }
    return { play: call('play', 'sounds'), pause: call('pause', 'rests'), unload: call('unload', 'gone') }
  },
}))

import { BgmPlayer } from './BgmPlayer'

const player = BgmPlayer.getInstance()
const states = () => mockTracks.map(({ state }) => state)

beforeEach(async () => {
  mockLoad = async () => {}
  await player.stopAsync()
  mockTracks.length = 0
})

test.each([
  ['two starts', ['playAsync', 'playAsync'], ['sounds']],
  ['a stop', ['playAsync', 'stopAsync'], ['gone']],
  ['a stop and another start', ['playAsync', 'stopAsync', 'playAsync'], ['sounds']],
  ['a pause', ['playAsync', 'pauseAsync'], ['loaded']],
] as const)('%s while the track loads', async (_, calls, expected) => {
  let loaded = () => {}
  mockLoad = () => new Promise((done) => (loaded = done))
  // The first call reaches `mockLoad` synchronously, so `loaded` is already the real resolver on
  // the next line.
  const ends = calls.map((call) => player[call]())
  loaded()
  await Promise.all(ends)
  // Lets remaining promise callbacks run before the states are compared.
  await new Promise((done) => setTimeout(done))
  expect(states()).toEqual(expected)
  expect(player.isPlaying()).toBe(expected[0] === 'sounds')
})

test('music pauses in the background, and only resumes if the user hadn’t paused it', async () => {
  await player.playAsync()
  mockLife.tell('background')
  expect(states()).toEqual(['rests'])
  mockLife.tell('active')
  expect(states()).toEqual(['sounds'])
  await player.toggleAsync()
  mockLife.tell('background')
  mockLife.tell('active')
  expect(states()).toEqual(['rests'])
})

test('after failures no track plays on, and the buttons show the true state', async () => {
  const heard: boolean[] = []
  const ends = [
    player.addListener(() => {
      // Registered first, to show that its error doesn't keep the second listener from being
      // called.
      throw new Error('a button that is gone')
    }),
    player.addListener((isPlaying) => heard.push(isPlaying)),
  ]
  mockLoad = () => Promise.reject(new Error('no file'))
  await player.toggleAsync()
  expect(heard).toEqual([])

  mockLoad = async () => {}
  await player.toggleAsync()
  mockTracks[0].fail = 'pause'
  await player.toggleAsync()
  expect(player.isPlaying()).toBe(true)
  await player.stopAsync()
  // With the track gone, a second stop notifies nobody, so `heard` has a single false.
  await player.stopAsync()
  expect(heard).toEqual([true, false])
  await player.playAsync()
  expect(states()).toEqual(['gone', 'sounds'])
  for (const end of ends) end()
})
