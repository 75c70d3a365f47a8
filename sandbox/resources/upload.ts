import { randomUUID } from 'node:crypto'
import { caller, fail, ok, type Resource } from '../http.ts'
import type { World } from '../world.ts'

const uploads = (world: World) => world.slice('uploads', () => new Map<string, File>())

/** Stores an uploaded file and serves it, at the host name that the caller has used. */
export const upload: Resource = (app, world) => {
  app.post('/upload/tavemi/file/singleUpload', async (c) => {
    caller(c, world())
    const { file } = await c.req.parseBody()
    if (!(file instanceof File)) return fail(c, 400, 'The form has no file')
    const name = randomUUID()
    uploads(world()).set(name, file)
    return ok(c, { sourceUrl: `${new URL(c.req.url).origin}/upload/files/${name}` })
  })

  app.get('/upload/files/:name', async (c) => {
    const file = uploads(world()).get(c.req.param('name'))
    if (!file) return c.notFound()
    return c.body(await file.arrayBuffer(), 200, {
      'content-type': file.type || 'application/octet-stream',
      // An uploaded HTML file must not run as a page of the app.
      'content-security-policy': 'sandbox',
      'x-content-type-options': 'nosniff',
    })
  })
}
