import { appLife } from '@/platform/appLife'

/** Aborts a transfer that has been silent for too long. Time in the background doesn't count. */
export class IdleTimeout {
  readonly controller = new AbortController()
  /** Rejects when the time is over, even if the transfer itself ignores the abort signal. */
  readonly expired: Promise<never>
  private limit: number
  private timer: ReturnType<typeof setTimeout> | undefined = undefined
  private readonly stopWatch = appLife.onStateChange(() => this.restart())

  constructor(limit = 30_000) {
    this.limit = limit
    const { signal } = this.controller
    this.expired = new Promise((_, reject) => {
      signal.addEventListener('abort', () => reject(new Error('The transfer has timed out')))
    })
    this.expired.catch(() => {})
    this.restart()
  }

  /** Call whenever data has come: the time begins anew, with another limit if one is given. */
  restart(limit = this.limit) {
    this.limit = limit
    clearTimeout(this.timer)
    if (appLife.state() === 'active') this.timer = setTimeout(() => this.controller.abort(), limit)
  }

  end() {
    clearTimeout(this.timer)
    this.stopWatch()
  }
}
