// Finds faults that only phones have: builds the programs of both systems and runs them on simulated phones.
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { root } from '../lib.mjs'
import { linkedPackages } from './installed.mjs'
import { missingOnAndroid, missingOnIos } from './nativeImports.mjs'
import { program, visit } from './programs.mjs'

/** German has the longest words. */
const PHONES = [
  { size: '390x844', language: 'zh-CN' },
  { size: '360x640', language: 'de-DE' },
]

/**
 * Both have the shape of a finished run, an exit code and an output ending in a count, so that all
 * results can be printed and judged alike.
 */
const good = { code: 0, output: '  1 passed' }
const bad = (output) => ({ code: 1, output: `${output.trimEnd()}\n  1 failed` })

async function imports(system, missing) {
  const found = missing(await linkedPackages(system))
  return found.length ? bad(found.join('\n')) : good
}

/**
 * A visit prints a line starting with "…" before each step; these are removed from the result. Its
 * closing count, "  0 failed" included, proves that it got to its end, and then its exit code
 * decides. Without the count, the last "…" line names the step where it stopped.
 */
async function check(system, file, phone) {
  const { code, output } = await visit(system, file, phone)
  const result = output.replace(/^… .*\n/gm, '').trimEnd()
  if (/^ +\d+ failed$/m.test(result)) return { code, output: result }
  return bad(`${result}\n${system} came to a halt at ${output.match(/^… .*$/gm)?.at(-1) ?? 'the start'}`)
}

/** Phones run Hermes bytecode, and not every program can be compiled to it. */
async function compile(file) {
  const target = `${file}.hbc`
  // The bytecode is written only after a successful build, so a file that exists stands for a
  // pass, and a failed build is tried again next time.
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

const work = [imports('android', missingOnAndroid), imports('ios', missingOnIos)]
// Builds run one after another, while the visits of programs already built go on beside them. The
// development program gets only the first phone and isn't compiled.
for (const [system, kind] of [['android'], ['ios'], ['android', { isDevelopment: true }]]) {
  const { file, output } = await program(system, kind)
  if (!file) {
    work.push(bad(output))
    continue
  }
  for (const phone of kind ? PHONES.slice(0, 1) : PHONES) work.push(check(system, file, phone))
  if (system === 'android' && !kind) work.push(compile(file))
}
/**
 * The results keep the order of `work`, whichever ends first.
 */
const results = await Promise.all(work)
for (const { output } of results) console.log(output)
process.exit(results.some(({ code }) => code !== 0) ? 1 : 0)
