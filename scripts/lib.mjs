// Runs on any Node.js from 20 on and with nothing installed: only Node's own modules here.
import { spawn, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'

export const root = resolve(dirname(fileURLToPath(import.meta.url)), '..')
/** The folder for builds; APP_CACHE lets several people build in one work tree. */
export const cache = resolve(root, process.env.APP_CACHE ?? '.cache')
export const node = join(root, 'node_modules/node/bin/node')
export const bin = (name) => join(root, 'node_modules/.bin', name)

const changed = (path) => (existsSync(path) ? statSync(path).mtimeMs : 0)

/** Asks the registry first, since npm tries for minutes without a network. Behind a proxy only npm can reach it. */
async function isOffline() {
  const setting = (name) => spawnSync('npm', ['config', 'get', name], { encoding: 'utf8' }).stdout.trim()
  if (setting('https-proxy') !== 'null') return false
  return fetch(setting('registry'), { method: 'HEAD', signal: AbortSignal.timeout(10_000) }).then(
    () => false,
    () => true,
  )
}

/** Installs the packages when the lock file is newer than what is installed. */
export async function install() {
  if (
    existsSync(node) &&
    changed(join(root, 'node_modules/.package-lock.json')) >= changed(join(root, 'package-lock.json'))
  ) {
    return
  }
  console.log('Installing packages, about a minute …')
  const offline = await isOffline()
  const options = ['--no-audit', '--no-fund', '--loglevel=error', ...(offline ? ['--offline'] : [])]
  const done = spawnSync('npm', ['ci', ...options], { cwd: root, stdio: offline ? 'ignore' : 'inherit' })
  if (done.status !== 0) {
    throw new Error(
      offline
        ? 'The packages have to be fetched once, and there is no network.'
        : 'The packages could not be installed; npm says why above.',
    )
  }
  // Gives the file the present time, which is compared above: the one from npm isn't exact.
  const installed = join(root, 'node_modules/.package-lock.json')
  writeFileSync(installed, readFileSync(installed))
}

/** Environment of all tools: quiet, offline, on the project's own Node.js, and with the sandbox unless told otherwise. */
export const toolEnv = () => ({
  ...process.env,
  PATH: `${dirname(node)}:${process.env.PATH}`,
  // Node would remark on every file of src that the sandbox imports.
  NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --disable-warning=MODULE_TYPELESS_PACKAGE_JSON`,
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_DOTENV: '1',
  CI: '1',
  APP_SETTINGS: process.env.APP_SETTINGS || join(root, 'settings/sandbox.json'),
})

/** Runs a program, for `timeout` milliseconds at most; resolves with its exit code and all that it printed. */
export function run(program, args, { env = {}, cwd = root, timeout } = {}) {
  return new Promise((done) => {
    const child = spawn(program, args, {
      cwd,
      env: { ...toolEnv(), ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
      timeout,
      killSignal: 'SIGKILL',
    })
    let output = ''
    for (const stream of [child.stdout, child.stderr]) {
      stream.on('data', (text) => {
        output += text
      })
    }
    child.on('error', (error) => done({ code: 1, output: output + error.message }))
    child.on('close', (code) => done({ code: code ?? 1, output }))
  })
}

function* filesBelow(path) {
  if (statSync(path).isFile()) {
    yield path
    return
  }
  for (const name of readdirSync(path).sort()) yield* filesBelow(join(path, name))
}

const SOURCES = [
  'src',
  'public',
  'settings',
  'modules',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
]

/** Bundles for phones stay JavaScript: scripts/phone runs them in Node.js, and compiles them for Hermes itself. */
const optionsFor = (platform) => (platform === 'web' ? [] : ['--no-bytecode', '--source-maps'])

/** scripts/phone visits every page, also those that the configuration switches off. */
const envFor = (platform) => (platform === 'web' ? {} : { EXPO_PUBLIC_ALL_FEATURES: '1' })

/** A digest of all that the bundles are made from. */
function sourcesDigest(options, settings) {
  const hash = createHash('sha256').update(options.join()).update(settings)
  for (const source of SOURCES) {
    for (const file of filesBelow(join(root, source))) {
      if (/\.test\.tsx?$/.test(file)) continue
      hash.update(file.slice(root.length)).update(readFileSync(file))
    }
  }
  return hash.digest('hex')
}

/**
 * Exports the app for a platform into .cache/<platform>, unless the same sources were exported there before. A failed
 * export leaves the former one in place.
 */
export async function exportApp(platform, { isDevelopment = false } = {}) {
  // A changed panel changes its address in the settings, and so the app.
  const stampSettings = join(root, 'sandbox/panels/stampSettings.ts')
  const settings = await run(node, [stampSettings, toolEnv().APP_SETTINGS])
  if (settings.code !== 0) return { ...settings, folder: join(cache, platform), fresh: false }
  const target = join(cache, isDevelopment ? `${platform}-development` : platform)
  const stamp = `${target}.digest`
  const options = [...optionsFor(platform), ...(isDevelopment ? ['--dev'] : [])]
  const digest = sourcesDigest(options, settings.output)
  if (existsSync(target) && existsSync(stamp) && readFileSync(stamp, 'utf8') === digest) {
    return { code: 0, output: '', folder: target, fresh: false }
  }
  mkdirSync(cache, { recursive: true })
  const partial = `${target}.new`
  rmSync(partial, { recursive: true, force: true })
  console.log(`Building the app (${platform}), about a minute …`)
  const result = await run(bin('expo'), ['export', '-p', platform, '--output-dir', partial, ...options], {
    env: envFor(platform),
  })
  if (result.code !== 0) return { ...result, folder: target, fresh: false }
  rmSync(target, { recursive: true, force: true })
  renameSync(partial, target)
  writeFileSync(stamp, digest)
  return { ...result, folder: target, fresh: true }
}
