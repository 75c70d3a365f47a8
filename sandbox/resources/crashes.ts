import type { Resource } from '../http.ts'
import type { World } from '../world.ts'

/** The app's reports: errors ("event") and the time that pages took ("transaction"). */
export const crashReports = (world: World) =>
  world.slice('crashReports', () => [] as { type: string; body: any }[])

/** The crash service: each report is three lines of JSON. */
export const crashes: Resource = (app, world) => {
  app.post('/api/:project/envelope/', async (c) => {
    const [head, kind, body] = (await c.req.text()).split('\n').map((line) => JSON.parse(line))
    crashReports(world()).push({ type: kind.type, body })
    return c.json({ id: head.event_id })
  })
}
