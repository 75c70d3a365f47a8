import { createAudioPlayer, setAudioModeAsync } from 'expo-audio'
import type { LoadTrack } from './types'

export const loadTrack: LoadTrack = async (file) => {
  // Plays on iPhones in silent mode as well, and doesn't stop the sound of another app.
  // If this can't be set, the track is played all the same.
  await setAudioModeAsync({ playsInSilentMode: true, interruptionMode: 'mixWithOthers' }).catch(() => {})
  const player = createAudioPlayer(file)
  player.loop = true
  return { play: () => player.play(), pause: () => player.pause(), unload: () => player.remove() }
}
