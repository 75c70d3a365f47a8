import { globals } from '@/config/globals'

/** Keeps answers in order: one that was overtaken by the answer to a later question is dropped. */
export class LatestAnswer {
  private asked = 0
  private taken = 0
  private about: unknown

  /**
   * Call when asking; the function tells, once the answer is there, whether it may still be applied. While the same is
   * asked again the earlier answer still counts; once something else is asked for, as `about` tells, it doesn't.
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
