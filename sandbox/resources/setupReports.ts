import { plain, type Resource } from '../http.ts'
import { withUser } from '../openApi.ts'
import type { World } from '../world.ts'

/** The app's reports of each try to set up an appliance: its start and its end have the same `eventID`. */
export const setupReports = (world: World) =>
  world.slice('setupReports', () => [] as { productKey: string; report: any }[])

export const setup: Resource = (app, world) => {
  app.post(
    '/v2/products/:productKey/devices/dist-net',
    withUser(world, async (c) => {
      const productKey = c.req.param('productKey') ?? ''
      setupReports(world()).push({ productKey, report: await c.req.json() })
      return plain(c, {})
    }),
  )
}
