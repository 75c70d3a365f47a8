import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { serveStatic } from '@hono/node-server/serve-static'
import type { Call, Resource } from '../http.ts'

const root = join(import.meta.dirname, '../..')
/** Pictures are in this folder, except the brand's logo, which is the app's own. */
const folder = join(root, 'sandbox/pictures')
const logo = join(root, 'src/assets/images/app/logo.png')

/** The full address of a picture that is given by its path on this server. */
export const pictureAddress = (c: Call, path: string) =>
  path.startsWith('/') ? new URL(c.req.url).origin + path : path

export const pictures: Resource = (app) => {
  app.get('/pictures/:name{(?:products/|guides/|community/|makers/)?[\\w-]+\\.png}', async (c) => {
    const name = c.req.param('name')
    try {
      const file = await readFile(name === 'logo.png' ? logo : join(folder, name))
      return c.body(file, 200, { 'content-type': 'image/png' })
    } catch {
      return c.notFound()
    }
  })
  // The app's own video clips; browsers get another format than phones.
  app.get('/clips/:name{[\\w-]+\\.mp4}', (c, next) => {
    const ending = /^Mozilla/.test(c.req.header('user-agent') ?? '') ? '.web.mp4' : '.mp4'
    const path = c.req.param('name').replace('.mp4', ending)
    return serveStatic({ root: join(root, 'src/assets/clips'), path })(c, next)
  })
  // Phones ask for a video in parts.
  app.get('/videos/:name{[\\w-]+\\.mp4}', serveStatic({ root: join(root, 'sandbox') }))
}
