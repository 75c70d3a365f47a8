/*
 * Records speech with the browser's MediaRecorder and gives it out as a blob address, which holds
 * the sound until `remove` revokes it. The microphone's tracks are stopped on every way out: after
 * the permission check, an early abort, a failed start and a normal stop.
 */
import type { Recorder } from './types'

const open = () => navigator.mediaDevices.getUserMedia({ audio: true })

function close(microphone: MediaStream) {
  for (const track of microphone.getTracks()) track.stop()
}

/** Some browsers don't tell the state of this permission. */
const permission = () =>
  navigator.permissions.query({ name: 'microphone' }).then(
    ({ state }) => state,
    () => 'prompt',
  )

export const recorder: Recorder = {
  async isAllowed() {
    const state = await permission()
    if (state !== 'prompt') return state === 'granted'
    try {
      // Opening the microphone makes the browser ask the user. Only the answer counts, so it is
      // closed at once.
      close(await open())
      return true
    } catch (error) {
      // Any other error appears again when the recording starts.
      return (error as Error).name !== 'NotAllowedError'
    }
  },
  async start(cancelled) {
    const microphone = await open()
    // The press may have ended while the browser was still asking for permission.
    if (cancelled.aborted) {
      close(microphone)
      return { stop: async () => undefined }
    }
    try {
      const media = new MediaRecorder(microphone, { audioBitsPerSecond: 64_000 })
      // Started without a time slice, the recorder delivers its data in one piece at the end, so
      // the first event has everything. The promise exists from the start and thus also keeps a
      // recording that ended before `stop`.
      const recorded = new Promise<Blob>((resolve) => {
        media.ondataavailable = ({ data }) => resolve(data)
      })
      media.start()
      return {
        async stop() {
          // The recording has already ended if the microphone was unplugged.
          if (media.state !== 'inactive') media.stop()
          close(microphone)
          const sound = await recorded
          return sound.size ? URL.createObjectURL(sound) : undefined
        },
      }
    } catch (error) {
      close(microphone)
      throw error
    }
  },
  async remove(uri) {
    URL.revokeObjectURL(uri)
  },
}
