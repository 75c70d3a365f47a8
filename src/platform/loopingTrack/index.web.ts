/*
 * Decodes the whole file into memory and loops it with Web Audio. Playing and pausing resume and
 * suspend the context, since a source node can be started only once.
 */
import { Asset } from 'expo-asset'
import type { LoadTrack } from './types'

/** Uses an AudioBufferSourceNode, since an `<audio>` element leaves a gap at each repetition. */
export const loadTrack: LoadTrack = async (file) => {
  const answer = await fetch(Asset.fromModule(file).uri)
  if (!answer.ok) throw new Error(`The track can’t be read: ${answer.status}`)
  const context = new AudioContext()
  try {
    // Suspended before the source starts, so that the track stays silent at its beginning until
    // `play`.
    await context.suspend()
    const track = context.createBufferSource()
    track.buffer = await context.decodeAudioData(await answer.arrayBuffer())
    track.loop = true
    track.connect(context.destination)
    track.start()
  } catch (error) {
    void context.close()
    throw error
  }
  return {
    play() {
      // Compared with `false`, because browsers without `userActivation` give undefined and may go
      // on.
      if (navigator.userActivation?.hasBeenActive === false)
        throw new Error('Browsers play sound only after the first touch of the page')
      void context.resume()
    },
    pause: () => void context.suspend(),
    unload: () => void context.close(),
  }
}
