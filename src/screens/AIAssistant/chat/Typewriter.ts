const PACE = 30

const isHalf = (unit: number) => unit >= 0xd800 && unit < 0xdc00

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
    this.timer = setInterval(() => this.tick(), PACE)
  }

  write(text: string) {
    this.text = text
  }

  /** Nothing more will come: `done` is called once all is shown. */
  finish(done: () => void) {
    this.whenDone = done
  }

  stop() {
    clearInterval(this.timer)
  }

  /** A phone that was busy, or had the app in the background, makes up for it. */
  private tick() {
    const due = Math.floor((Date.now() - this.at) / PACE)
    this.at += due * PACE
    const isBehind = this.shown < this.text.length
    if (isBehind && due > 0) {
      this.shown = Math.min(this.shown + due, this.text.length)
      // Half of an emoji would be a broken sign.
      if (isHalf(this.text.charCodeAt(this.shown - 1))) this.shown += 1
      this.show(this.text.slice(0, this.shown))
    }
    if (!this.whenDone || this.shown < this.text.length) return
    this.stop()
    this.whenDone()
  }
}
