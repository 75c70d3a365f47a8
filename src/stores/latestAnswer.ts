import { globals } from '@/config/globals'

/** Tells whether the answer to a request may still be used, or is outdated. */
export class LatestAnswer {
  private requests = 0
  private lastUsed = 0
  private about: unknown

  /**
   * Call before a request; call the returned function when the answer has come: it tells whether to use it. An answer
   * is outdated once a later one was used, or once something with another `about` was requested.
   */
  beginRequest(about?: unknown) {
    const { session } = globals
    this.requests += 1
    this.about = about
    const turn = this.requests
    return () => {
      if (session !== globals.session || about !== this.about || turn <= this.lastUsed) return false
      this.lastUsed = turn
      return true
    }
  }
}
