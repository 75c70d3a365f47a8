import { gunzipSync } from 'node:zlib'
import type { Resource } from '../http.ts'
import type { World } from '../world.ts'

/** The app's reports: errors ("event") and the time that pages took ("transaction"). */
export const crashReports = (world: World) =>
  world.slice('crashReports', () => [] as { type: string; body: any }[])

/** An envelope has a line about itself, then for each item a line that describes it, and its content. */
function itemsOf(envelope: Buffer) {
  const lineAt = (begin: number) => {
    const end = envelope.indexOf('\n', begin)
    return envelope.subarray(begin, end < 0 ? envelope.length : end)
  }
  const items: { type: string; content: Buffer }[] = []
  for (let at = lineAt(0).length + 1; at < envelope.length; ) {
    const description = lineAt(at)
    const { type, length } = JSON.parse(description.toString())
    at += description.length + 1
    const content = length === undefined ? lineAt(at) : envelope.subarray(at, at + length)
    at += content.length + 1
    items.push({ type, content })
  }
  return items
}

/** The crash service. Phones compress what they send, and add items of other types. */
export const crashes: Resource = (app, world) => {
  app.post('/api/:project/envelope/', async (c) => {
    const sent = Buffer.from(await c.req.arrayBuffer())
    const isCompressed = c.req.header('content-encoding') === 'gzip'
    for (const { type, content } of itemsOf(isCompressed ? gunzipSync(sent) : sent)) {
      if (type === 'event' || type === 'transaction') {
        crashReports(world()).push({ type, body: JSON.parse(content.toString()) })
      }
    }
    return c.json({})
  })
}
