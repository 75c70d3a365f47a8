// npm start: sets everything up, builds the browser version when something changed, and serves the app.
import { spawn } from 'node:child_process'
import { join } from 'node:path'
import { exportApp, install, node, root, toolEnv } from './lib.mjs'

try {
  await install()
  const built = await exportApp('web')
  if (built.code !== 0) throw new Error(`The browser version could not be built:\n${built.output}`)
  const server = spawn(node, [join(root, 'sandbox/main.ts'), built.folder, ...process.argv.slice(2)], {
    cwd: root,
    env: toolEnv(),
    stdio: 'inherit',
  })
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => server.kill(signal))
  server.on('exit', (code) => process.exit(code ?? 0))
} catch (error) {
  console.error(error.message)
  process.exit(1)
}
