// Builds the JavaScript of the phones' apps, and runs it without a phone.
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { exportApp, node, root, run } from '../lib.mjs'

/** Milliseconds until a program counts as hanging; on a busy machine a whole visit takes several minutes. */
const LONGEST = 480_000

/** Builds a system's program; `file` is missing when that failed. */
export async function program(system, kind) {
  const { code, output, folder } = await exportApp(system, kind)
  if (code !== 0) return { output }
  const home = join(folder, '_expo/static/js', system)
  return {
    file: join(
      home,
      readdirSync(home).find((name) => name.endsWith('.js')),
    ),
  }
}

/** Goes through a program as visit.mjs does; without `pages` through all of it. */
export const visit = (system, file, { size, language, pages = [] }) =>
  run(node, [join(root, 'scripts/phone/visit.mjs'), system, file, size, language, ...pages], {
    timeout: LONGEST,
  })
