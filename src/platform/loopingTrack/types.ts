/** Music of the app's own that begins anew at its end, without a gap. It comes at rest. */
export interface LoopingTrack {
  /** Goes on where it rested. Throws when a browser lets nothing sound, because nobody has touched the page yet. */
  play(): void
  pause(): void
  /** Ends it for good, and frees its memory. */
  unload(): void
}

/** Fails when the file can't be read or played. */
export type LoadTrack = (file: number) => Promise<LoopingTrack>
