import { recorder } from '@/platform/recorder'
import type { Recording } from '@/platform/recorder/types'
import { taskQueue } from '@/platform/taskQueue'

export type RecordingResult =
  { status: 'ok'; uri: string; durationMs: number } | { status: 'too_short' | 'empty' }

const LONGEST = 60_000
const SHORTEST = 1000

/**
 * One recording at a time: whatever is asked of it waits until all before it is done, so that a microphone is off and
 * its file gone before the next one starts.
 */
export class VoiceRecorder {
  private readonly next = taskQueue()
  private recording: Recording | undefined = undefined
  private since = 0
  private limit: ReturnType<typeof setTimeout> | undefined = undefined

  isRecording = () => !!this.recording

  /** False when the press was over before anything could be heard. */
  start(press: AbortSignal, onLimit: () => void): Promise<boolean> {
    return this.next(async () => {
      await this.discard()
      if (press.aborted) return false
      this.recording = await recorder.start(press)
      this.since = Date.now()
      this.limit = setTimeout(onLimit, LONGEST)
      if (press.aborted) await this.discard()
      return this.isRecording()
    })
  }

  /** Whoever gets a file removes it. */
  stop(): Promise<RecordingResult> {
    const durationMs = Date.now() - this.since
    return this.next(async () => {
      const uri = await this.end()
      if (!uri) return { status: 'empty' }
      if (durationMs >= SHORTEST) return { status: 'ok', uri, durationMs }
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
