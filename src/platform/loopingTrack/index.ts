import { createAudioPlayer, setAudioModeAsync } from 'expo-audio'
import type { LoadTrack } from './types'

export const loadTrack: LoadTrack = async (file) => {
  // An iPhone that is switched to silent plays it too, and what another app plays for the baby goes on.
  // Where that can't be set, it plays as the phone wants.
  await setAudioModeAsync({ playsInSilentMode: true, interruptionMode: 'mixWithOthers' }).catch(() => {})
  const player = createAudioPlayer(file)
  player.loop = true
  return { play: () => player.play(), pause: () => player.pause(), unload: () => player.remove() }
}
