import { spawnSync } from 'node:child_process'
import { existsSync, mkdirSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { cache } from './lib.mjs'

/** Packages with open data. They are large and only serve scripts that write tables, so the app doesn't depend on them. */
export function sources(name, ...packages) {
  const folder = join(cache, 'reference', name)
  if (!existsSync(join(folder, 'node_modules'))) {
    mkdirSync(folder, { recursive: true })
    const done = spawnSync('npm', ['install', '--prefix', folder, '--no-audit', '--no-fund', ...packages], {
      stdio: 'inherit',
    })
    if (done.status !== 0) throw new Error('The packages with the source data could not be installed.')
  }
  return createRequire(join(folder, 'here.js'))
}
