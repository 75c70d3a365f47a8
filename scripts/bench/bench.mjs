// npm run bench: measures the app beside a bare page on the same machine. The numbers are for comparing; nothing fails.
// `npm run bench -- home panel` measures only those parts.
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { findBrowser } from '../browser.mjs'
import { bin, cache, exportApp, install, node, root, run } from '../lib.mjs'

/** Milliseconds after which a part that hangs is ended. */
const LONGEST = 300_000

const folder = join(root, 'scripts/bench')
const parts = readdirSync(join(folder, 'parts')).map((file) => file.replace('.mjs', ''))
const wanted = process.argv.slice(2)
const unknown = wanted.find((name) => !parts.includes(name))
if (unknown) {
  console.log(`There is no part "${unknown}"; there are ${parts.join(', ')}.`)
  process.exit(2)
}

/** Everything that the parts need; fails with the reason when something is missing. */
async function prepare() {
  await install()
  const barePage = ['export', '-p', 'web', '--output-dir', join(cache, 'barePage')]
  for (const { code, output } of [
    await exportApp('web'),
    await run(bin('expo'), barePage, { cwd: join(folder, 'barePage') }),
  ]) {
    if (code !== 0) throw new Error(output)
  }
  const { path, reason } = await findBrowser()
  if (!path) throw new Error(reason)
  return { CHROMIUM: path }
}

/** Measures one part after the other, and takes them off the list. */
async function measure(names, env) {
  while (names.length) {
    const name = names.shift()
    const { code, output } = await run(node, [join(folder, 'parts', `${name}.mjs`)], {
      env,
      timeout: LONGEST,
    })
    console.log(`\n${name}\n${output.trimEnd()}`)
    if (code !== 0) process.exitCode = 1
  }
}

try {
  const env = await prepare()
  if (wanted.length) await measure(wanted, env)
  else {
    // The start is measured alone, since small differences count there. The others run four at a time.
    await measure(['start'], env)
    const others = parts.filter((name) => name !== 'start')
    await Promise.all(Array.from({ length: 4 }, () => measure(others, env)))
  }
} catch (error) {
  console.error(error.message)
  process.exitCode = 1
}
