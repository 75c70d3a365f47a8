import { existsSync } from 'node:fs'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { accounts } from './accounts.ts'
import { acceptPhones } from './appliances/socket.ts'
import { type App, fail, Refusal } from './http.ts'
import { languageOf } from './language.ts'
import { orders } from './orders.ts'
import { hasOwnName, isOwnPage } from './originChecks.ts'
import { resources } from './resources/index.ts'
import { notices } from './resources/notices.ts'
import { inZone, zoneAhead, zoneScript } from './times.ts'
import { clockScript, timeTravel } from './timeTravel.ts'
import { World } from './world.ts'

/**
 * In a wide window this script opens the sandbox's page, with the app in a phone's frame; "?alone" leaves the window to
 * the app.
 */
const DESK = `{
  const isAlone = location.search === '?alone' || sessionStorage.getItem('alone')
  if (isAlone) sessionStorage.setItem('alone', '1')
  else if (self === top && matchMedia('(min-width: 700px) and (min-height: 500px)').matches) {
    location.replace('/sandbox#' + location.pathname + location.hash)
  }
}`

async function withScript(answer: Response, script: string) {
  if (!answer.ok) return answer
  const page = await answer.text()
  const { headers, status } = answer
  headers.delete('content-length')
  // At the end of <head>: before the viewport tag is read, a phone's window counts as a wide one.
  return new Response(page.replace('</head>', `<script>${script}</script></head>`), { headers, status })
}

export interface Sandbox {
  address: string
  readonly world: World
  /** A new world: nothing of the former one is left. */
  reset(): void
  /** Ends the connections of all phones; they come back by themselves. */
  hangUp(): void
  close(): Promise<void>
}

interface SandboxOptions {
  /** 0 takes any free port. */
  port?: number
  /** The address to listen at; by default only this machine can reach it. */
  host?: string
  /** The folder with the browser version of the app. */
  webRoot?: string
}

/** Starts a sandbox of its own; several can stand side by side in one process. */
export async function startSandbox({
  port = 0,
  host = '127.0.0.1',
  webRoot,
}: SandboxOptions = {}): Promise<Sandbox> {
  let world = new World()
  const current = () => world
  const app: App = new Hono()

  app.onError((error, c) => {
    if (error instanceof Refusal) return fail(c as never, error.code, error.message)
    console.error(error)
    return c.text('The sandbox failed', 500)
  })

  app.notFound((c) => {
    console.warn(`The sandbox has no answer to ${c.req.method} ${c.req.path}`)
    return c.text('404 Not Found', 404)
  })

  app.use('*', async (c, next) => {
    const headers = c.req.header()
    if (!hasOwnName(headers, host)) {
      return c.text('Called by another name than localhost, the sandbox needs --host 0.0.0.0', 403)
    }
    // Pages of other sites can't read the answers, so only their requests that may change something are refused.
    const reads = ['GET', 'HEAD'].includes(c.req.method)
    return reads || isOwnPage(headers) ? next() : c.text('Another page may not give orders here', 403)
  })
  app.use('*', (c, next) => {
    const account = accounts(world).byAnySession(c.req.header('authorization') ?? '')
    c.set('language', languageOf(account?.lang || c.req.header('accept-language')))
    // Phones send no cookie with their time zone; the app sends it with the quiet hours.
    const hours = account && notices(world).settingOf(account.uid).zone
    return inZone(getCookie(c, 'zone') ?? zoneAhead(hours), next)
  })
  const reset = () => {
    world.dispose()
    world = new World()
    phones.hangUp()
  }
  timeTravel(app, current, reset)
  orders(app, current)
  for (const resource of resources) resource(app, current)

  if (webRoot && existsSync(webRoot)) {
    app.use('*', async (c, next) => {
      await next()
      // All other files have a hash of their content in their names.
      if (c.res.headers.get('content-type')?.startsWith('text/html')) {
        c.res = await withScript(c.res, zoneScript + clockScript(world) + DESK)
        c.res.headers.set('cache-control', 'no-cache')
      } else if (/^\/(_expo\/static|assets)\//.test(c.req.path) && c.res.ok)
        c.res.headers.set('cache-control', 'max-age=31536000, immutable')
    })
    app.use('*', serveStatic({ root: webRoot }))
    // Any other address is a page of the app.
    app.get('*', async (c, next) =>
      c.req.header('accept')?.includes('text/html')
        ? serveStatic({ root: webRoot, path: 'index.html' })(c, next)
        : next(),
    )
  }

  const server = await new Promise<Server>((resolve, reject) => {
    const starting = serve({ fetch: app.fetch, port, hostname: host }, () => resolve(starting as Server))
    starting.once('error', reject)
  })
  const { port: taken } = server.address() as AddressInfo
  const phones = acceptPhones(server, current, host)

  return {
    address: `http://${host}:${taken}`,
    get world() {
      return world
    },
    reset,
    hangUp: phones.hangUp,
    close: () =>
      new Promise((resolve) => {
        world.dispose()
        phones.hangUp()
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}
