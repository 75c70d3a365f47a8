/**
 * Keeps answers in order: one that was overtaken by the answer to a later question is dropped, and so is
 * every answer to a question from before a `reset`.
 */
export class LatestAnswer {
  private asked = 0
  private taken = 0

  /** Call when asking; the function tells, once the answer is there, whether it may still be applied. */
  ask() {
    this.asked += 1
    const turn = this.asked
    return () => {
      if (turn <= this.taken) return false
      this.taken = turn
      return true
    }
  }

  reset() {
    this.taken = this.asked
  }
}
