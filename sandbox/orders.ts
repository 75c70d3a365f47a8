import { type App, fail } from './http.ts'
import type { World } from './world.ts'

export interface Fault {
  /** Calls whose path contains this text are concerned. */
  path: string
  /** How many calls; without a number, all until the world is reset. */
  times?: number
  /** Answer with this code instead of the real answer. */
  code?: number
  message?: string
  /** Answer with this HTTP status. */
  status?: number
  /** Wait before answering. */
  delay?: number
  /** Never answer. */
  silent?: boolean
}

/** What a test or a person has ordered to go wrong, and what was asked of the server so far. */
export class Orders {
  readonly faults: Fault[] = []
  readonly calls: { method: string; path: string }[] = []

  next(path: string) {
    const fault = this.faults.find((entry) => path.includes(entry.path) && entry.times !== 0)
    if (fault?.times) fault.times -= 1
    return fault
  }
}

export const ordersOf = (world: World) => world.slice('orders', () => new Orders())

const SERVERS = /^\/(aep|upload|gateway|oauth|siteApi|openApi|app|api|parties|sns|v\d)\b/

/** Slow, failing and silent answers, ahead of every resource. */
export function orders(app: App, world: () => World) {
  app.use('*', async (c, next) => {
    if (!SERVERS.test(c.req.path)) return next()
    const book = ordersOf(world())
    book.calls.push({ method: c.req.method, path: c.req.path })
    const fault = book.next(c.req.path)
    if (fault?.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay))
    if (fault?.silent) return new Promise<never>(() => {})
    if (fault?.status) return c.text(fault.message ?? '', fault.status as 500)
    if (fault?.code) return fail(c, fault.code, fault.message)
    return next()
  })
}
