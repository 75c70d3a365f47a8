// Serves the app with simulated servers: node sandbox/main.ts <web folder> [--host <address>] [--port <number>]
import { networkInterfaces } from 'node:os'
import { parseArgs } from 'node:util'
import { families } from './families/index.ts'
import { startSandbox } from './server.ts'

function readArguments() {
  try {
    const { positionals, values } = parseArgs({
      allowPositionals: true,
      options: { host: { type: 'string', default: '127.0.0.1' }, port: { type: 'string', default: '8090' } },
    })
    const port = Number(values.port)
    // 'abc' becomes NaN and an empty text 0, so both are refused, as is 65536. The catch below
    // reports this error like those of `parseArgs`.
    if (!(Number.isInteger(port) && port > 0 && port < 65536))
      throw new Error(`${values.port} is not a valid port.`)
    return { ...values, port, webRoot: positionals[0] }
  } catch (error) {
    return end(`${(error as Error).message}\nnpm start -- [--port <1 to 65535>] [--host <address>]`)
  }
}

/**
 * Because it returns `never`, callers can write `return end(…)` and keep the type of their real
 * result.
 */
function end(reason: string): never {
  console.error(reason)
  process.exit(2)
}

const { host, port: first, webRoot } = readArguments()

async function startOnFreePort() {
  // Tries at most 50 ports and none above 65535: from 8090 up to 8139, from 65500 up to 65535.
  for (let port = first; port < Math.min(first + 50, 65536); port++) {
    try {
      // The `await` keeps a failed start inside this `try`; a bare promise would reject past the
      // catch.
      return await startSandbox({ port, host, webRoot })
    } catch (error) {
      const { code, message } = error as NodeJS.ErrnoException
      if (code !== 'EADDRINUSE') end(`The app can't be served at ${host}:${port}: ${message}`)
      console.log(`Port ${port} is taken, trying ${port + 1}.`)
    }
  }
  return end('No free port found.')
}

/** This machine's addresses for phones in the same network. */
const ownAddresses = () =>
  Object.values(networkInterfaces())
    .flatMap((found) => found ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address)

const sandbox = await startOnFreePort()
/**
 * A URL drops the default port of its scheme, so an empty port means 80.
 */
const port = new URL(sandbox.address).port || '80'
const hosts = host === '0.0.0.0' ? ['127.0.0.1', ...ownAddresses()] : [host]
const [address, ...elsewhere] = hosts.map((host) => `http://${host}:${port}`)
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
  // The process exits only after the sandbox has closed.
  process.on(signal, () => sandbox.close().then(() => process.exit(0)))
}
