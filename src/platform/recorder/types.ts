/** A recording that has begun. */
export interface Recording {
  /** Turns the microphone off. Gives the address of what was heard, if anything was; whoever takes it removes it. */
  stop(): Promise<string | undefined>
}

/** Speech, in a file small enough to be sent at once. */
export interface Recorder {
  /** What the phone or browser itself says about the microphone. It asks the person when that is still open. */
  isAllowed(): Promise<boolean>
  /** Once `cancelled`, the microphone stays off; the recording is stopped like any other all the same. */
  start(cancelled: AbortSignal): Promise<Recording>
  /** A file that isn't there any more is no fault. */
  remove(uri: string): Promise<void>
}
