/*
 * Keeps the appliances' reports in memory and answers the app's requests for them page by page. A
 * listener on the appliances appends each report to one list held with the world; the log route
 * filters that list by appliance and time, turns it round and cuts out a page. The log hears only
 * what is reported after its creation, which is why the middleware makes it before the routes
 * under /aep/ run. The helpers for times and pages serve other resources too.
 */
import type { Appliance } from '../appliances/appliance.ts'
import { applianceFor, appliances } from '../appliances/appliances.ts'
import type { Points } from '../appliances/points.ts'
import { caller, ok, type Resource, readBody } from '../http.ts'
import { local, timeText } from '../times.ts'
import type { World } from '../world.ts'

const KEPT = 2000
const REPORTS = 1

interface Entry {
  id: number
  appliance: Appliance
  time: number
  values: Points
}

/** The appliances' reports to the cloud, the oldest first. */
class DeviceLog {
  readonly entries: Entry[] = []
  private nextId = 1

  constructor(world: World) {
    const log = (appliance: Appliance, values?: object) => {
      if (!appliance.online || !values) return
      // The copy keeps an entry as it was reported, even if the reporter's object changes later.
      this.entries.push({ id: this.nextId++, appliance, time: world.now(), values: { ...values } })
      // The limit holds for all appliances together: entry 2001 pushes out the oldest one,
      // whichever appliance it came from.
      if (this.entries.length > KEPT) this.entries.shift()
    }
    appliances(world).listeners.add({
      report: (appliance, { data, alerts, faults }) => log(appliance, data ?? alerts ?? faults),
      presence() {},
      bound() {},
      upgrade() {},
    })
  }
}

const deviceLog = (world: World) => world.slice('deviceLog', () => new DeviceLog(world))

/** A time in milliseconds, given as a number or text; `open` when there is none. */
export const timeOf = (value: unknown, open: number) =>
  value
    ? local(typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : (value as string)).valueOf()
    : open

/** One page of a list; the first page is number 0 or 1. */
export function page<T>(list: T[], { current = 1, size = 10 }: { current?: number; size?: number }) {
  // Pages 0 and 1 both start at index 0; page 3 of size 10 starts at 20. A page past the end has
  // no records but still tells the total.
  const start = Math.max(current - 1, 0) * size
  const pages = Math.ceil(list.length / size)
  return { records: list.slice(start, start + size), total: list.length, pages, current, size }
}

export const deviceLogs: Resource = (app, world) => {
  // The first call of any kind creates the log, which then listens to the appliances.
  app.use('/aep/*', async (_c, next) => {
    deviceLog(world())
    await next()
  })

  app.post('/aep/app/smartHome/logPage', async (c) => {
    const { uid } = caller(c, world())
    const { query, startTime, endTime, ...wanted } = await readBody(c)
    const appliance = applianceFor(world(), uid, query.productKey, query.mac, 'view')
    const [from, to] = [timeOf(startTime, 0), timeOf(endTime, Number.POSITIVE_INFINITY)]
    const entries = deviceLog(world()).entries.filter(
      (entry) => entry.appliance === appliance && entry.time >= from && entry.time <= to,
    )
    // The filter made a new array, so reversing it in place leaves the log itself in its order,
    // the oldest first.
    const records = entries.reverse().map(({ id, time, values }) => ({
      id,
      time,
      ctime: timeText(time),
      content: JSON.stringify(values),
    }))
    return ok(c, page(query.logType === REPORTS ? records : [], wanted))
  })
}
