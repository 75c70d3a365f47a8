// What only a phone shows: builds both systems' programs and runs them without a phone. `--page Account` prints the
// texts of one page, with `--system ios` and `--language ar` if wanted.
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { exportApp, node, root, run } from '../lib.mjs'
import { linked } from './installed.mjs'
import { missingOnAndroid, missingOnIos } from './nativeImports.mjs'

/** For a program that has come to a halt; on a busy machine a whole visit takes more than two minutes. */
const LONGEST = 300_000
const text = { type: 'string' }
const {
  page,
  system: only,
  language,
} = parseArgs({ options: { page: text, system: text, language: text } }).values

const good = { code: 0, output: '  1 passed' }
const bad = (output) => ({ code: 1, output: `${output.trimEnd()}\n  1 failed` })

async function imports(system, missing) {
  const found = missing(await linked(system))
  return found.length ? bad(found.join('\n')) : good
}

async function visit(system, file) {
  const wanted = [page, language].filter(Boolean)
  const { code, output } = await run(node, [join(root, 'scripts/phone/visit.mjs'), system, file, ...wanted], {
    env: { NODE_OPTIONS: '--disable-warning=MODULE_TYPELESS_PACKAGE_JSON' },
    timeout: LONGEST,
  })
  const told = output.replace(/^… .*\n/gm, '').trimEnd()
  if (/^ +\d+ failed$/m.test(told)) return { code, output: told }
  return bad(`${told}\n${system} came to a halt at ${output.match(/^… .*$/gm)?.at(-1) ?? 'the start'}`)
}

/** A phone gets its engine's own form of the program, and not every program can be brought into it. */
async function compile(file) {
  const target = `${file}.hbc`
  if (existsSync(target)) return good
  const { buildHermesBundleAsync: build } = createRequire(import.meta.url)(
    '@expo/metro-config/build/serializer/exportHermes.js',
  )
  const code = readFileSync(file, 'utf8')
  try {
    const { hbc } = await build({ projectRoot: root, filename: file, code, map: null, minify: true })
    writeFileSync(target, hbc)
    return good
  } catch (error) {
    return bad(`The program doesn't compile for Android: ${error.message}`)
  }
}

const work = page ? [] : [imports('android', missingOnAndroid), imports('ios', missingOnIos)]
const isAll = !only && !page
const builds = isAll ? [['android'], ['ios'], ['android', { isDevelopment: true }]] : [[only ?? 'android']]
for (const [system, kind] of builds) {
  const { code, output, folder } = await exportApp(system, kind)
  if (code !== 0) {
    work.push(bad(output))
    continue
  }
  const home = join(folder, '_expo/static/js', system)
  const file = readdirSync(home).find((name) => name.endsWith('.js'))
  work.push(visit(system, join(home, file)))
  if (system === 'android' && !page && !kind) work.push(compile(join(home, file)))
}
const results = await Promise.all(work)
for (const { output } of results) console.log(output)
process.exit(results.some(({ code }) => code !== 0) ? 1 : 0)
