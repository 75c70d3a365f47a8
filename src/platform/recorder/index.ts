/*
 * Records speech into files with a prefix of their own. `start` changes the phone's audio mode,
 * prepares a recorder in the first format that works, and returns the `stop` that closes it,
 * restores the mode and gives the file's address. When `start` fails, it undoes all this before it
 * passes the error on.
 */
import {
  AudioModule,
  AudioQuality,
  type AudioRecorder,
  IOSOutputFormat,
  RecordingPresets,
  setAudioModeAsync,
} from 'expo-audio'
import { randomUUID } from 'expo-crypto'
import { File } from 'expo-file-system'
import { Platform } from 'react-native'
import { permissions } from '../permissions'
import type { Recorder } from './types'

const isIos = Platform.OS === 'ios'
/**
 * Leaves in `best` only what the platforms share; the part for the running platform is merged in
 * again below.
 */
const { ios, android, web: _, ...best } = RecordingPresets.HIGH_QUALITY

/** Recording formats, tried in this order until the phone accepts one. */
const SETTINGS = isIos
  ? [
      { ...best, ...ios },
      {
        extension: '.wav',
        sampleRate: 44_100,
        numberOfChannels: 1,
        bitRate: 128_000,
        outputFormat: IOSOutputFormat.LINEARPCM,
        audioQuality: AudioQuality.HIGH,
        linearPCMBitDepth: 16,
        linearPCMIsBigEndian: false,
        linearPCMIsFloat: false,
      },
    ]
  : [{ ...best, ...android, sampleRate: 16_000, numberOfChannels: 1, bitRate: 64_000 }]

const FILE_PREFIX = 'speech-'
/** Milliseconds that an iPhone needs between the change of the audio mode and the start of the microphone. */
const MODE_DELAY = isIos ? 80 : 0

const setMode = (isListening: boolean) =>
  setAudioModeAsync({
    allowsRecording: isListening,
    playsInSilentMode: true,
    shouldPlayInBackground: false,
    shouldRouteThroughEarpiece: false,
    interruptionMode: isIos ? 'mixWithOthers' : isListening ? 'doNotMix' : 'duckOthers',
  })
/**
 * An error here is dropped, since it would otherwise replace the address that `stop` returns or
 * the error that `start` reports.
 */
const leaveRecordingMode = () => setMode(false).catch(() => {})

async function remove(uri: string) {
  try {
    const file = new File(uri)
    if (file.exists) file.delete()
  } catch {}
}

async function close(native: AudioRecorder) {
  // `stop` may fail right after the start; `release` turns the microphone off all the same.
  await native.stop().catch(() => {})
  // Read before `release`, which gives up the native object.
  const { uri } = native
  native.release()
  return uri || undefined
}

async function discard(native: AudioRecorder | undefined) {
  const uri = native && (await close(native))
  if (uri) await remove(uri)
}

/**
 * Calls itself with the remaining formats after a failure: an iPhone that refuses the first one
 * goes on with '.wav', and if that fails too, its error is thrown. Each attempt has a new file
 * name, and the file of a failed one is deleted.
 */
async function open([settings, ...others]: object[]): Promise<AudioRecorder> {
  let native: AudioRecorder | undefined
  try {
    native = new AudioModule.AudioRecorder({ ...settings, fileName: FILE_PREFIX + randomUUID() } as object)
    await native.prepareToRecordAsync()
    return native
  } catch (error) {
    await discard(native)
    if (!others.length) throw error
    return open(others)
  }
}

/** Deletes the files of recordings that were interrupted by the end of the app. */
function removeFormer({ uri }: AudioRecorder) {
  // The new recorder's address is needed to find the folder, so this runs after `open`. The prefix
  // spares files of other origin, and the comparison spares the new recording.
  if (!uri) return
  for (const file of new File(uri).parentDirectory.list())
    if (file.name.startsWith(FILE_PREFIX) && file.uri !== uri) file.delete()
}

export const recorder: Recorder = {
  isAllowed: async () => (await permissions.request('microphone')) === 'granted',
  async start(cancelled) {
    let native: AudioRecorder | undefined
    try {
      await setMode(true)
      await new Promise((resolve) => setTimeout(resolve, MODE_DELAY))
      const opened = await open(SETTINGS)
      // Lets the `catch` below discard the recorder. Until here there is nothing to discard,
      // because `open` cleans up after its own failures.
      native = opened
      removeFormer(opened)
      // The signal is read only here, so a later abort changes nothing. An aborted start still
      // returns a recording, whose `stop` releases the recorder and restores the mode.
      if (!cancelled.aborted) opened.record()
      return {
        async stop() {
          const uri = await close(opened)
          await leaveRecordingMode()
          return uri
        },
      }
    } catch (error) {
      await discard(native)
      await leaveRecordingMode()
      throw error
    }
  },
  remove,
}
