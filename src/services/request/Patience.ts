import { appLife } from '@/platform/appLife'

/** A transfer that stands still this long is given up. */
const LONGEST_SILENCE = 30_000

/** Aborts when nothing has been heard for too long; time in the background doesn't count. */
export class Patience {
  readonly controller = new AbortController()
  /** Rejects with the abortion, whether or not the transfer itself takes notice of it. */
  readonly lost: Promise<never>
  private timer: ReturnType<typeof setTimeout> | undefined = undefined
  private readonly stopWatch = appLife.onStateChange(() => this.heard())

  constructor() {
    const { signal } = this.controller
    this.lost = new Promise((_, reject) => {
      signal.addEventListener('abort', () => reject(new Error('The transfer stood still')))
    })
    this.lost.catch(() => {})
    this.heard()
  }

  heard() {
    clearTimeout(this.timer)
    if (appLife.state() === 'active') this.timer = setTimeout(() => this.controller.abort(), LONGEST_SILENCE)
  }

  end() {
    clearTimeout(this.timer)
    this.stopWatch()
  }
}
