export interface Recording {
  /** Turns the microphone off. Resolves with the file's address, if there is one. The caller removes the file. */
  stop(): Promise<string | undefined>
}

/** Records speech in files that are small enough for a quick upload. */
export interface Recorder {
  /** Whether the app may use the microphone. Asks the user if that hasn't been decided yet. */
  isAllowed(): Promise<boolean>
  /** If `cancelled` is aborted early enough, the microphone stays off. The recording must be stopped all the same. */
  start(cancelled: AbortSignal): Promise<Recording>
  /** Does nothing if the file is already gone. */
  remove(uri: string): Promise<void>
}
