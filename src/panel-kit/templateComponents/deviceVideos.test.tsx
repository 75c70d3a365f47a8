import { act, render } from '@testing-library/react'
import type { Ref } from 'react'
import { type ClipName, clips } from './clips'
import { deviceVideos } from './deviceVideos'

/** The properties of the rendered video, the calls of its ref's methods, and what `replayAsync` does. */
const mockVideo = {
  shown: {} as Record<string, any>,
  said: [] as string[],
  replay: async () => {},
}

// Jest moves this call above the imports. The factory therefore requires React itself, and of this
// file's variables it may use only those whose names begin with `mock`.
jest.mock('@/components/pictures/VideoClip', () => {
  const { useImperativeHandle } = require('react')
  // `??` keeps 0 and false, which gives "seek 0" and "loop false". Without a value, `trim` leaves
  // "play".
  const call = (name: string) => async (value?: unknown) =>
    void mockVideo.said.push(`${name} ${value ?? ''}`.trim())
  const handle = {
    setPositionAsync: call('seek'),
    setIsLoopingAsync: call('loop'),
    playAsync: call('play'),
    // The call is noted before `mockVideo.replay` runs, so a replay that fails is in the list too.
    // Reading `replay` at each call lets a test replace it after rendering.
    replayAsync: () => call('replay')().then(() => mockVideo.replay()),
  }
  return {
    VideoClip({ ref, ...props }: { ref?: Ref<object> }) {
      mockVideo.shown = props
      useImperativeHandle(ref, () => handle)
      return null
    },
  }
})

// `replay` isn't reset here, so a test that depends on it has to set it.
beforeEach(() => {
  mockVideo.said = []
})

const own = { uri: 'https://example.com/own.mp4' }
type Case = [name: keyof typeof deviceVideos, props: object, clip: ClipName | typeof own, look?: object]
test.each<Case>([
  ['BoilCheckVideo', { isLooping: true }, 'boil-check', { resizeMode: 'contain', isLooping: true }],
  ['BoilCheckVideo', { source: own }, own],
  ['OpenSence8027', {}, 'open_sence8027', { resizeMode: 'cover' }],
  ['OpenSence8027', { resizeMode: 'contain' }, 'open_sence8027', { resizeMode: 'contain' }],
  ['VideoWithExpo', { accessory: 2, Night_light_status: 1 }, 'light_boil_video'],
  ['VideoWithExpo', { accessory: '2' }, 'accessory_video'],
  ['Video6453W', {}, 'normal_video'],
  ['Video6453W', { mode: 'comfort_light' }, 'sxh_video'],
  ['GuideVideo', { variant: 'bottleInstall' }, 'bottle_install'],
  ['GuideVideo', { variant: 'other' }, 'measure_nipple'],
  ['CleanVideo', { videoType: 'waterOutput' }, 'clean-output', { isMuted: true }],
  ['OpenVideo9246', {}, 'openVideo9246', { shouldPlay: false, isLooping: false }],
  ['OpenVideo9246', { animationType: 'open_door_still_lift_animation' }, 'openDoorStillAndLift9246'],
])('%s with %j shows %s', (name, props, clip, look = {}) => {
  const Video = deviceVideos[name]
  render(<Video {...props} />)
  // A name is looked up in `clips`, while an object is the expected source itself. Only the
  // properties listed in `look` are compared.
  expect(mockVideo.shown).toMatchObject({ source: typeof clip === 'string' ? clips[clip]() : clip, ...look })
  for (const choosing of ['accessory', 'mode', 'variant', 'videoType', 'animationType'])
    expect(mockVideo.shown).not.toHaveProperty(choosing)
})

test('a cabinet’s animation starts with shouldPlay and with another playKey, even if a replay fails', async () => {
  const { OpenVideo9246 } = deviceVideos
  const handle = { current: null }
  const draw = (props: object) => <OpenVideo9246 ref={handle} {...props} />
  const page = render(draw({ playKey: 1 }))
  expect(mockVideo.said).toEqual([])
  await act(async () => page.rerender(draw({ shouldPlay: true, playKey: 1 })))
  // A new `style` renders the component again but must not restart the animation, so the list
  // below has just one replay.
  await act(async () => page.rerender(draw({ shouldPlay: true, playKey: 1, style: {} })))
  expect([mockVideo.said.splice(0), handle.current]).toEqual([['loop false', 'replay'], expect.anything()])

  mockVideo.replay = async () => Promise.reject(new Error('busy'))
  await act(async () => page.rerender(draw({ shouldPlay: true, playKey: 2 })))
  expect(mockVideo.said.splice(0)).toEqual(['loop false', 'replay', 'seek 0', 'play'])

  // A replay that fails after `shouldPlay` was switched off doesn't start the video.
  let fail = () => {}
  // The promise stays open until `fail` is called, so that the error can arrive after the switch.
  mockVideo.replay = () => new Promise((_, reject) => (fail = () => reject(new Error('late'))))
  await act(async () => page.rerender(draw({ shouldPlay: true, playKey: 3 })))
  await act(async () => page.rerender(draw({ shouldPlay: false, playKey: 3 })))
  await act(async () => fail())
  expect(mockVideo.said).toEqual(['loop false', 'replay'])
})
