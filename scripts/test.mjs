// npm test: sets everything up and tests the app, stage by stage. `npm test -- types lint` runs only those stages, and
// `npm test -- unit flows scenes` only the tests of these two in files with "scenes" in their paths.
import { existsSync, readdirSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { findBrowser } from './browser.mjs'
import { bin, exportApp, install, node, root, run } from './lib.mjs'

let passed = 0
let failed = 0

const sum = (text, pattern) => [...text.matchAll(pattern)].reduce((total, [, n]) => total + Number(n), 0)

/** Adds up the tests that a stage's runner reports; a stage without a runner counts as one. */
function count({ code, output }) {
  const jest = output.match(/^Tests: .*$/m)?.[0]
  const ok = jest
    ? sum(jest, /(\d+) passed/g)
    : sum(output, /^(?:ℹ|#) pass (\d+)/gm) + sum(output, /^\s+(\d+) passed/gm)
  const bad = jest
    ? sum(jest, /(\d+) failed/g)
    : sum(output, /^(?:ℹ|#) fail (\d+)/gm) + sum(output, /^\s+(\d+) failed/gm)
  passed += ok || (code === 0 ? 1 : 0)
  failed += bad || (code === 0 ? 0 : 1)
}

/** Jest also looks for the parts in the folders above the project. */
const belowRoot = (words) => {
  const options = words.findIndex((word) => word.startsWith('-'))
  return words.map((word, at) => (options >= 0 && at >= options ? word : `${root}/.*${word}`))
}

async function sandbox() {
  const files = readdirSync(join(root, 'sandbox'), { recursive: true })
    .filter((name) => name.endsWith('.test.ts'))
    .map((name) => join('sandbox', name))
    .filter((path) => !filter.length || filter.some((part) => path.includes(part)))
  if (!files.length) return { code: 1, output: 'No tests found' }
  return run(node, ['--test', ...files])
}

async function buildWeb() {
  const result = await exportApp('web')
  return result.code === 0 && !existsSync(result.folder)
    ? { code: 1, output: 'The build has left no files.' }
    : result
}

let webBuild
/** The stage `flows` needs the build, too; a run only makes one. */
const web = () => {
  webBuild ??= buildWeb()
  return webBuild
}

async function flows() {
  const browser = await findBrowser()
  if (!browser.path) return { code: 1, output: browser.reason }
  // Flows would also run on an outdated build, and without one wait for the app until they fail.
  const built = await web()
  if (built.code !== 0) return built
  return run(bin('playwright'), ['test', '--config', 'e2e/playwright.config.ts', ...filter], {
    env: { CHROMIUM: browser.path },
  })
}

async function lint() {
  const result = await run(bin('biome'), ['check', '--error-on-warnings', '--max-diagnostics=30'])
  const advice = '`npx biome check --write` formats all files and sorts their imports.'
  return { ...result, output: `${result.output.trimEnd()}\n\n${advice}` }
}

const STAGES = {
  settings: () => run(node, ['scripts/check-settings.mjs']),
  types: () => run(bin('tsc'), ['--noEmit']),
  lint,
  imports: () => run(node, ['scripts/check-imports.mjs']),
  texts: () => run(node, ['scripts/check-texts.mjs']),
  unit: () =>
    run(bin('jest'), [
      '--silent=false',
      `--maxWorkers=${Math.max(1, availableParallelism() - 1)}`,
      ...belowRoot(filter),
    ]),
  sandbox,
  phone: () => run(node, ['scripts/phone/run.mjs']),
  web,
  flows,
}
const FILTERED = ['unit', 'sandbox', 'flows']

const words = process.argv.slice(2)
const wanted = words.filter((word) => word in STAGES)
/** Parts of the paths of test files; options go to the test runner. */
const filter = words.filter((word) => !(word in STAGES))

async function stage(name) {
  const begin = Date.now()
  const result = await STAGES[name]()
  count(result)
  const seconds = ((Date.now() - begin) / 1000).toFixed(1)
  console.log(`${result.code === 0 ? 'ok    ' : 'FAILED'} ${name.padEnd(9)} ${seconds} s`)
  if (result.code !== 0) console.log(`\n──── ${name} ────\n${result.output.trimEnd()}\n`)
  // Missing translations are no failure.
  else if (name === 'texts' && result.output) console.log(result.output.trimEnd())
  return result.code === 0
}

const stages = `The stages are ${Object.keys(STAGES).join(', ')}.`
if (words[0] === 'help') {
  console.log(stages)
  process.exit(0)
}
if (filter.length && !wanted.some((name) => FILTERED.includes(name))) {
  console.log(`There is no stage "${filter[0]}". ${stages}`)
  process.exit(2)
}
try {
  await install()
} catch (error) {
  console.log(`${error.message}\n0 passed, 1 failed`)
  process.exit(1)
}
for (const name of wanted.length ? wanted : Object.keys(STAGES)) await stage(name)
console.log(`${passed} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
