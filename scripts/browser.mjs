/*
 * Looks for a Chromium and installs one only when none is found. `findBrowser` asks the setting
 * first, then the folders of PATH, then Playwright, whose answer costs a new process. Its result
 * holds either `path` or `reason`, so callers must test `path` before launching.
 */
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { bin, run } from './lib.mjs'

/**
 * The order is a preference: a headless shell in the last folder of PATH wins over a full browser
 * in the first.
 */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'chrome']

const onPath = () =>
  NAMES.flatMap((name) => (process.env.PATH ?? '').split(delimiter).map((folder) => join(folder, name))).find(
    existsSync,
  )

/**
 * Playwright names the place where its browser belongs even if nothing is installed there, hence
 * the check for the file.
 */
const viaPlaywright = async () => {
  const { output } = await run(process.execPath, [
    '-e',
    "process.stdout.write(require('@playwright/test').chromium.executablePath())",
  ])
  return existsSync(output.trim()) ? output.trim() : undefined
}

/**
 * A Chromium for the flows: the one that the environment variable CHROMIUM names, one on this machine, or a new one.
 */
export async function findBrowser() {
  // With `||`, an empty CHROMIUM counts as unset. A path given there is returned without looking
  // whether it exists.
  const present = process.env.CHROMIUM || onPath() || (await viaPlaywright())
  if (present) return { path: present }
  console.log('No Chromium here, installing a headless one …')
  let report = ''
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    const env = { DEBIAN_FRONTEND: 'noninteractive' }
    await run('apt-get', ['update', '-q'], { env })
    report = (
      await run('apt-get', ['install', '-y', '-q', 'chromium-headless-shell', 'fonts-noto-cjk'], { env })
    ).output
    if (onPath()) return { path: onPath() }
  }
  report += (await run(bin('playwright'), ['install', '--only-shell', 'chromium'])).output
  const path = onPath() ?? (await viaPlaywright())
  if (path) return { path }
  return {
    reason: `No Chromium could be installed. Install one, or name it in the setting CHROMIUM.\n${report.split('\n').slice(-8).join('\n')}`,
  }
}
