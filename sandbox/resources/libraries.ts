import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Resource } from '../http.ts'

const packages = join(import.meta.dirname, '../../node_modules')
const files: Record<string, string> = {
  'echarts-5.6.0.min.js': 'echarts/dist/echarts.min.js',
  'echarts-4.2.1.min.js': 'echarts-4/dist/echarts.min.js',
}

/** The file host from which the pages inside the app load their libraries. */
export const libraries: Resource = (app) => {
  app.get('/libraries/:name', async (c) => {
    const file = files[c.req.param('name')]
    if (!file) return c.notFound()
    return c.body(await readFile(join(packages, file)), 200, {
      'content-type': 'text/javascript',
      'cache-control': 'max-age=31536000, immutable',
      // Pages inside the app have no origin of their own, and `integrity` only works with this header.
      'access-control-allow-origin': '*',
    })
  })
}
