/** Sound from the app's files, repeated without a gap. It is paused at first. */
export interface LoopingTrack {
  /** Continues where it was paused. Throws in browsers before the first touch of the page: they allow no sound then. */
  play(): void
  pause(): void
  /** Stops the track and frees its memory. */
  unload(): void
}

/** Rejects when the file can't be read or played. */
export type LoadTrack = (file: number) => Promise<LoopingTrack>
