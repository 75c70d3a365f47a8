import { appLife } from '@/platform/appLife'

/** Aborts when nothing has been heard for too long; time in the background doesn't count. */
export class Patience {
  readonly controller = new AbortController()
  /** Rejects with the abortion, whether or not the transfer itself takes notice of it. */
  readonly lost: Promise<never>
  private limit: number
  private timer: ReturnType<typeof setTimeout> | undefined = undefined
  private readonly stopWatch = appLife.onStateChange(() => this.heard())

  constructor(limit = 30_000) {
    this.limit = limit
    const { signal } = this.controller
    this.lost = new Promise((_, reject) => {
      signal.addEventListener('abort', () => reject(new Error('The transfer stood still')))
    })
    this.lost.catch(() => {})
    this.heard()
  }

  /** From now on it may wait for another time. */
  heard(limit = this.limit) {
    this.limit = limit
    clearTimeout(this.timer)
    if (appLife.state() === 'active') this.timer = setTimeout(() => this.controller.abort(), limit)
  }

  end() {
    clearTimeout(this.timer)
    this.stopWatch()
  }
}
