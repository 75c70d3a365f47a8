import { recorder } from '@/platform/recorder'
import type { Recording } from '@/platform/recorder/types'
import { taskQueue } from '@/platform/taskQueue'

export type RecordingResult =
  { status: 'ok'; uri: string; durationMs: number } | { status: 'too_short' | 'empty' }

const MAX_DURATION = 60_000
const MIN_DURATION = 1000

/**
 * Makes one recording at a time. Calls are queued, so that the microphone is off and the former file deleted before the
 * next recording starts.
 */
export class VoiceRecorder {
  private readonly next = taskQueue()
  private recording: Recording | undefined = undefined
  private since = 0
  private limit: ReturnType<typeof setTimeout> | undefined = undefined

  isRecording = () => !!this.recording

  /** False when the press had ended before the recording began. */
  start(press: AbortSignal, onLimit: () => void): Promise<boolean> {
    return this.next(async () => {
      await this.discard()
      if (press.aborted) return false
      this.recording = await recorder.start(press)
      this.since = Date.now()
      this.limit = setTimeout(onLimit, MAX_DURATION)
      if (press.aborted) await this.discard()
      return this.isRecording()
    })
  }

  /** The caller has to delete the file. */
  stop(): Promise<RecordingResult> {
    const durationMs = Date.now() - this.since
    return this.next(async () => {
      const uri = await this.end()
      if (!uri) return { status: 'empty' }
      if (durationMs >= MIN_DURATION) return { status: 'ok', uri, durationMs }
      await recorder.remove(uri)
      return { status: 'too_short' }
    })
  }

  cancel = () => this.next(() => this.discard())

  private async discard() {
    const uri = await this.end()
    if (uri) await recorder.remove(uri)
  }

  private end() {
    clearTimeout(this.limit)
    const { recording } = this
    this.recording = undefined
    return recording?.stop()
  }
}
