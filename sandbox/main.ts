// Serves the app and plays all of its servers: node sandbox/main.ts <web folder> [--host <address>] [--port <number>]
import { networkInterfaces } from 'node:os'
import { parseArgs } from 'node:util'
import { families } from './families/index.ts'
import { news } from './resources/announcements.ts'
import { startSandbox } from './server.ts'

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { host: { type: 'string', default: '127.0.0.1' }, port: { type: 'string', default: '8090' } },
})

async function startOnFreePort(first: number) {
  for (let port = first; port < first + 50; port++) {
    try {
      return await startSandbox({ port, host: values.host, webRoot: positionals[0] })
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
      console.log(`Port ${port} is taken, trying ${port + 1}.`)
    }
  }
  throw new Error('No free port found.')
}

/** What phones in the same network call this machine. */
const machines = () =>
  Object.values(networkInterfaces())
    .flatMap((found) => found ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address)

const sandbox = await startOnFreePort(Number(values.port))
const { port } = new URL(sandbox.address)
const hosts = values.host === '0.0.0.0' ? ['127.0.0.1', ...machines()] : [values.host]
const [address, ...elsewhere] = hosts.map((host) => `http://${host}:${port}`)
news(sandbox.world).welcomes = true
const gap = '\n                  '
const demos = families.map(
  ({ people: [{ phoneCode, phone }], homes: [home] }) => `${phoneCode} ${phone}`.padEnd(18) + home.name,
)
console.log(`
  The app:        ${[address, ...elsewhere].join(gap)}
  Demo accounts:  ${demos.join(gap)}
  Log-in codes:   beside the app in a wide window, else at ${address}/sandbox

  Ctrl-C ends it.
`)

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.on(signal, () => sandbox.close().then(() => process.exit(0)))
}
