/*
 * Keeps the timers of a world's appliances in one list, which the routes read and change, and runs
 * them by the world's clock. A check repeats every second: it drops timers without an owner, works
 * out when each enabled one was next due after the previous check, and sends its command if that
 * moment has now come. Changes made through the routes therefore take effect at the next check,
 * with nothing to reschedule.
 */
import { appliances } from '../appliances/appliances.ts'
import { plain, type Resource, readBody } from '../http.ts'
import { notFound, withDevice } from '../openApi.ts'
import type { World } from '../world.ts'

interface Timer {
  id: string
  did: string
  attrs: Record<string, unknown>
  enabled: boolean
  /** "HH:mm" in UTC; `date` is "YYYY-MM-DD" for a timer that runs once. */
  time: string
  date: string
  /** Days such as "mon,tue", or "none". */
  repeat: string
  [field: string]: unknown
}

/**
 * In the order of `getUTCDay`, where Sunday is 0; `nextRun` uses that number as the index.
 */
export const DAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat']
const DAY = 24 * 3600_000
const SECOND = 1000

/** When a timer next runs after a moment, in milliseconds. */
export function nextRun({ time, date, repeat }: Pick<Timer, 'time' | 'date' | 'repeat'>, after: number) {
  const days = repeat.split(',')
  // "none" holds no name of a day, so the date decides. The result may lie before `after`; the
  // caller has to compare.
  if (!days.some((day) => DAYS.includes(day))) return Date.parse(`${date}T${time}:00Z`)
  const today = new Date(after).toISOString().slice(0, 10)
  const first = Date.parse(`${today}T${time}:00Z`)
  // Eight days, not seven, because today's time may have passed already. For "mon" at 09:00, asked
  // on a Monday at 10:00, the first candidate is too early and the one seven days ahead is the
  // answer. Adding whole days keeps the time of day, as UTC has no clock changes.
  const runs = Array.from({ length: 8 }, (_, ahead) => first + ahead * DAY)
  return runs.find((run) => run > after && days.includes(DAYS[new Date(run).getUTCDay()])) ?? Number.NaN
}

/** Sends appliances their timers' commands through the cloud. */
class Timers {
  all: Timer[] = []
  private readonly world: World
  private nextId = 1
  /**
   * The moment of the previous check. A check covers the time after it up to and including now, so
   * no run falls into two checks.
   */
  private last: number

  constructor(world: World) {
    this.world = world
    this.last = world.now()
    this.watch()
  }

  add(did: string, fields: Partial<Timer>) {
    const timer = { attrs: {}, enabled: true, time: '00:00', date: '', repeat: 'none', ...fields }
    // `did` and `id` come after the caller's fields, so a request body cannot set them.
    this.all.push({ ...timer, did, id: String(this.nextId++) })
    return this.all.at(-1)!
  }

  /**
   * An arrow function, because the clock gets it as a bare callback and it must keep its `this`.
   */
  private watch = () => {
    const all = appliances(this.world)
    const now = this.world.now()
    // Deletes the timers of appliances that nobody has any more: their next owner begins without any.
    this.all = this.all.filter(({ did }) => all.byDid(did)?.owner)
    for (const timer of this.all.filter(({ enabled }) => enabled)) {
      const appliance = all.byDid(timer.did)!
      // With a check at 07:59:59.5 and the next at 08:00:00.5, a timer for 08:00 runs in the
      // second one. A longer gap still gives one run for each timer, as `nextRun` returns just the
      // first. Runs missed while the appliance is offline are not made up, since `last` moves on
      // regardless.
      const run = nextRun(timer, this.last)
      if (run > this.last && run <= now && appliance.online) all.command(appliance, timer.attrs)
    }
    this.last = now
    all.clock.after(SECOND, this.watch)
  }
}

const timers = (world: World) => world.slice('timers', () => new Timers(world))

/** The timers that the platform keeps for each appliance. */
export const deviceTimers: Resource = (app, world) => {
  const PATH = '/app/devices/:did/scheduler'
  const refused = { error_code: 9027, error_message: 'Not allowed' }

  app.get(
    PATH,
    withDevice(world, (c, { did }) => {
      const [skip, limit] = [Number(c.req.query('skip') ?? 0), Number(c.req.query('limit') ?? 20)]
      const own = timers(world()).all.filter((timer) => timer.did === did)
      return plain(c, own.slice(skip, skip + limit))
    }),
  )
  app.post(
    PATH,
    withDevice(world, async (c, { did }, canWrite) => {
      if (!canWrite) return plain(c, refused, 403)
      const { id } = timers(world()).add(did, await readBody(c))
      return plain(c, { id }, 201)
    }),
  )
  app.on(
    ['PUT', 'DELETE'],
    `${PATH}/:id`,
    withDevice(world, async (c, { did }, canWrite) => {
      if (!canWrite) return plain(c, refused, 403)
      const store = timers(world())
      const timer = store.all.find((entry) => entry.did === did && entry.id === c.req.param('id'))
      if (!timer) return notFound(c)
      // The timer is changed in place, and fields that the body leaves out keep their values.
      // `did` and `id` are put back last, so an update cannot move a timer to another appliance.
      if (c.req.method === 'PUT') Object.assign(timer, await readBody(c), { did, id: timer.id })
      else store.all = store.all.filter((entry) => entry !== timer)
      return plain(c, { id: timer.id })
    }),
  )
}
