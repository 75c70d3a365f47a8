// What only a phone shows: builds both systems' programs and runs them without a phone. `--page Account` prints the
// texts of one page, with `--system ios` and `--language ar` if wanted.
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { exportApp, node, root, run } from '../lib.mjs'
import { linked } from './installed.mjs'
import { missingOnAndroid, missingOnIos } from './nativeImports.mjs'

const LONGEST = 120_000
const { values } = parseArgs({
  options: { page: { type: 'string' }, system: { type: 'string' }, language: { type: 'string' } },
})

let failed = false
function tell({ code, output }) {
  failed ||= code !== 0
  console.log(output.trimEnd())
}

async function imports(system, missing) {
  const found = missing(await linked(system))
  return { code: found.length, output: [...found, found.length ? '  1 failed' : '  1 passed'].join('\n') }
}

async function visit(system, folder) {
  const wanted = [values.page, values.language].filter(Boolean)
  const result = await run(node, [join(import.meta.dirname, 'visit.mjs'), system, folder, ...wanted], {
    env: { NODE_OPTIONS: '--disable-warning=MODULE_TYPELESS_PACKAGE_JSON' },
    timeout: LONGEST,
  })
  const lines = result.output.trimEnd().split('\n')
  const steps = lines.filter((line) => line.startsWith('… '))
  const rest = lines.filter((line) => !line.startsWith('… '))
  if (!/ failed$/.test(lines.at(-1))) rest.push(`${system} came to a halt at ${steps.at(-1)}`, '  1 failed')
  return { ...result, output: rest.join('\n') }
}

/** A phone gets its engine's own form of the program, and not every program can be brought into it. */
async function compile(folder) {
  const home = join(folder, '_expo/static/js/android')
  const filename = readdirSync(home).find((name) => name.endsWith('.js'))
  const target = join(home, `${filename}.hbc`)
  if (existsSync(target)) return { code: 0, output: '  1 passed' }
  const { buildHermesBundleAsync } = createRequire(import.meta.url)(
    '@expo/metro-config/build/serializer/exportHermes.js',
  )
  try {
    const code = readFileSync(join(home, filename), 'utf8')
    const { hbc } = await buildHermesBundleAsync({
      projectRoot: root,
      filename,
      code,
      map: null,
      minify: true,
    })
    writeFileSync(target, hbc)
    return { code: 0, output: '  1 passed' }
  } catch (error) {
    return { code: 1, output: `The program doesn't compile for Android: ${error.message}\n  1 failed` }
  }
}

const work = []
if (!values.page) work.push(imports('android', missingOnAndroid), imports('ios', missingOnIos))
for (const system of values.system || values.page ? [values.system ?? 'android'] : ['android', 'ios']) {
  const built = await exportApp(system)
  if (built.code !== 0) {
    tell({ code: 1, output: `${built.output}\n  1 failed` })
    continue
  }
  work.push(visit(system, built.folder))
  if (system === 'android' && !values.page) work.push(compile(built.folder))
}
for (const result of work) tell(await result)
process.exit(failed ? 1 : 0)
