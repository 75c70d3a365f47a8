import { globals } from '@/config/globals'

/** Tells whether the answer to a request may still be used, or is outdated. */
export class LatestAnswer {
  private asked = 0
  private taken = 0
  private about: unknown

  /**
   * Call before a request; call the returned function when the answer has come: it tells whether to use it. An answer
   * is outdated once a later one was used, or once something with another `about` was asked for.
   */
  ask(about?: unknown) {
    const { session } = globals
    this.asked += 1
    this.about = about
    const turn = this.asked
    return () => {
      if (session !== globals.session || about !== this.about || turn <= this.taken) return false
      this.taken = turn
      return true
    }
  }
}
