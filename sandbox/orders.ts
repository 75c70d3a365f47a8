import { setTimeout as wait } from 'node:timers/promises'
import { type App, fail } from './http.ts'
import type { World } from './world.ts'

export interface Trouble {
  /** Answer with this code instead of the real answer. */
  code?: number
  message?: string
  /** Answer with this HTTP status. */
  status?: number
  /** Wait before answering. */
  delay?: number
  /** Wait for this before answering. */
  until?: Promise<unknown>
  /** Never answer. */
  silent?: boolean
  /** Send the answer at this many bytes a second. */
  speed?: number
  /** After this many bytes send nothing more, and leave the connection open. */
  stallAfter?: number
  /** Break the connection after this many bytes. */
  breakAfter?: number
  /** Change a byte on the way. */
  tamper?: boolean
  /** Put entries into every list that make no sense, and write numbers as texts. */
  odd?: boolean
}

export interface Fault extends Trouble {
  /** Calls whose path contains this text are concerned. */
  path: string
  /** Only those with this method, if there is one. */
  method?: string
  /** How many calls; without a number, all until the world is reset. */
  times?: number
}

/** How the servers answer calls that no order is for; chosen on the sandbox's page. */
export const PACES: Record<string, { title: string; fault?: Trouble }> = {
  usual: { title: 'The servers answer at once' },
  slow: { title: 'They take two seconds, as at night in a bedroom', fault: { delay: 2000 } },
  failing: { title: 'They refuse everything', fault: { status: 500 } },
  silent: { title: 'They never answer', fault: { silent: true } },
}

/** What a test or a person has ordered to go wrong, and the calls to the servers so far. */
class Orders {
  readonly faults: Fault[] = []
  readonly calls: { method: string; path: string }[] = []
  pace = 'usual'

  next(path: string, method?: string) {
    const fault = this.faults.find(
      (entry) => path.includes(entry.path) && (entry.method ?? method) === method && entry.times !== 0,
    )
    if (fault?.times) fault.times -= 1
    return fault
  }
}

export const ordersOf = (world: World) => world.slice('orders', () => new Orders())

/** Waits before an answer as ordered, perhaps for ever. */
export async function hold(fault?: Trouble, inTime: (delay: number) => Promise<unknown> = wait) {
  if (fault?.delay) await inTime(fault.delay)
  await fault?.until
  if (fault?.silent) await new Promise(() => {})
}

/** Sends an answer's bytes in the way that was ordered. */
async function withTransferFault(answer: Response, { speed, stallAfter, breakAfter, tamper }: Trouble) {
  const bytes = new Uint8Array(await answer.arrayBuffer())
  if (tamper) bytes[bytes.length >> 1] ^= 1
  const end = Math.min(stallAfter ?? bytes.length, breakAfter ?? bytes.length)
  const piece = speed ? Math.ceil(speed / 20) : end
  let sent = 0
  const body = new ReadableStream({
    async pull(stream) {
      if (sent < end) {
        if (speed) await wait(50)
        stream.enqueue(bytes.slice(sent, Math.min(sent + piece, end)))
        sent += piece
      } else if (end === bytes.length) stream.close()
      else if (breakAfter === undefined) await new Promise(() => {})
      else {
        // Lets the bytes before the break arrive first.
        await wait(50)
        stream.error(new Error('The connection was cut, as a test has ordered'))
      }
    },
  })
  return new Response(body, answer)
}

function withOddEntries(data: unknown): unknown {
  if (Array.isArray(data)) return [null, {}, 7, ...data.map(withOddEntries), 'odd']
  if (typeof data !== 'object' || !data) return typeof data === 'number' ? String(data) : data
  return Object.fromEntries(Object.entries(data).map(([name, value]) => [name, withOddEntries(value)]))
}

const SERVERS = /^\/(aep|upload|gateway|oauth|siteApi|openApi|app|api|parties|sns|templates|faq|v\d)\b/

/**
 * Middleware in front of every resource: records the call, and answers it late, wrongly or not at all if that was
 * ordered.
 */
export function orders(app: App, world: () => World) {
  app.use('*', async (c, next) => {
    if (!SERVERS.test(c.req.path)) return next()
    const allOrders = ordersOf(world())
    allOrders.calls.push({ method: c.req.method, path: c.req.path })
    const fault = allOrders.next(c.req.path, c.req.method) ?? PACES[allOrders.pace].fault
    await hold(fault)
    if (fault?.status) return c.text(fault.message ?? '', fault.status as 500)
    if (fault?.code) return fail(c, fault.code, fault.message)
    await next()
    if (fault?.odd) c.res = c.json(withOddEntries(await c.res.json()))
    if (fault?.speed || fault?.stallAfter || fault?.breakAfter !== undefined || fault?.tamper) {
      c.res = await withTransferFault(c.res, fault)
    }
  })
}
