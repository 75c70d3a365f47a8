// Lets plain Node.js import modules of src as the browser would: `@/…`, files without their ending, JSON, require(),
// and the globals of browsers that modules use while they load.
import { existsSync, statSync } from 'node:fs'
import { registerHooks } from 'node:module'
import { dirname, join, resolve } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { root } from '../lib.mjs'

globalThis.location ??= new URL('http://localhost/')
globalThis.localStorage ??= { getItem: () => null }
globalThis.document ??= { documentElement: {} }

const src = join(root, 'src')
/**
 * The order decides: where both `a.web.ts` and `a.ts` exist, the one for the web wins.
 */
const ENDINGS = ['.web.ts', '.ts', '.web.tsx', '.tsx', '/index.web.ts', '/index.ts']
const isFile = (path) => existsSync(path) && statSync(path).isFile()

// Works for imports made after this call, so this module has to be loaded before those of src.
registerHooks({
  resolve(name, context, next) {
    const from = context.parentURL?.startsWith('file:') ? dirname(fileURLToPath(context.parentURL)) : root
    // Imports made from outside src, packages among them, keep Node's own rules.
    if (!from.startsWith(src)) return next(name, context)
    if (name === 'react-native') return next('react-native-web', context)
    // Bundlers find "package/file" without its ending.
    if (/^\w+\/.*\/\w+$/.test(name)) return next(`${name}.js`, context)
    if (!/^(@\/|\.)/.test(name)) return next(name, context)
    const path = name.startsWith('@/') ? join(src, name.slice(2)) : resolve(from, name)
    // A folder is not a file, so `./panel` goes on to `./panel/index.ts`.
    const file = isFile(path) ? path : ENDINGS.map((ending) => path + ending).find(isFile)
    // Left to Node, which reports the missing module in its usual way.
    if (!file) return next(name, context)
    return {
      url: pathToFileURL(file).href,
      importAttributes: file.endsWith('.json') ? { type: 'json' } : undefined,
      shortCircuit: true,
    }
  },
  load(url, context, next) {
    if (!/\/src\/.*\.ts$/.test(url)) return next(url, context)
    // The format is stated here, so it does not depend on the nearest package.json.
    const module = next(url, { ...context, format: 'module-typescript' })
    if (!String(module.source).includes('require(')) return module
    // Put in front without a line break, so that line numbers in errors stay right.
    const head = `import { createRequire } from 'node:module'; const require = createRequire(import.meta.url);`
    return { ...module, source: head + module.source }
  },
})
