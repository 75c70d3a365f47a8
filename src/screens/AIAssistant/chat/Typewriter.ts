const MS_PER_CHARACTER = 30

const isHighSurrogate = (unit: number) => unit >= 0xd800 && unit < 0xdc00

/** Shows a text that still grows, character by character. */
export class Typewriter {
  private readonly show: (text: string) => void
  private text = ''
  private shown = 0
  private timer: ReturnType<typeof setInterval> | undefined
  private at = 0
  private whenDone: (() => void) | undefined

  constructor(show: (text: string) => void) {
    this.show = show
  }

  start() {
    this.at = Date.now()
    this.timer = setInterval(() => this.tick(), MS_PER_CHARACTER)
  }

  write(text: string) {
    this.text = text
  }

  /** The text is complete: calls `done` once all of it is shown. */
  finish(done: () => void) {
    this.whenDone = done
  }

  stop() {
    clearInterval(this.timer)
  }

  /** Shows all characters that are due: timers run late on a busy phone, and not at all in the background. */
  private tick() {
    const due = Math.floor((Date.now() - this.at) / MS_PER_CHARACTER)
    this.at += due * MS_PER_CHARACTER
    const isBehind = this.shown < this.text.length
    if (isBehind && due > 0) {
      this.shown = Math.min(this.shown + due, this.text.length)
      // An emoji takes two places in a string; half of it would be shown as a broken character.
      if (isHighSurrogate(this.text.charCodeAt(this.shown - 1))) this.shown += 1
      this.show(this.text.slice(0, this.shown))
    }
    if (!this.whenDone || this.shown < this.text.length) return
    this.stop()
    this.whenDone()
  }
}
