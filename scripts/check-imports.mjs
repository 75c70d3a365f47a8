// Checks that code only imports from its own folder of src and from lower layers; what it needs from above is handed to
// it (docs/map.md).
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'
import { root } from './lib.mjs'

const LAYERS = [
  ['app'],
  ['navigation'],
  ['screens'],
  ['containers', 'panel-kit'],
  ['components'],
  ['stores'],
  ['services'],
  ['theme'],
  ['config'],
  ['platform'],
]
/**
 * A smaller number is a higher layer: app is 0, platform is 9, and containers and panel-kit share
 * 3.
 */
const level = new Map(LAYERS.flatMap((names, i) => names.map((name) => [name, i])))
/**
 * Group 1 holds the target of an import or export statement, group 2 that of `import()` or
 * `require()`. Type-only imports match as well.
 */
const IMPORT =
  /^\s*(?:import|export)\s+(?:[^'";]*?\sfrom\s+)?['"]([^'"]+)['"]|(?:\bimport|\brequire)\(\s*['"]([^'"]+)['"]/gm

const src = join(root, 'src')
/** Simulates the phone's own apps and pages in browsers. */
const BROWSER = join(src, 'platform/browser')
/**
 * The added slash keeps a sibling such as src/platform/browserTools from counting as part of
 * src/platform/browser.
 */
const isIn = (folder, path) => path.startsWith(`${folder}/`)
const layerOf = (file) => relative(src, file).split('/')[0]
const faults = []

for (const name of readdirSync(src, { recursive: true })) {
  if (!/\.tsx?$/.test(name) || /\.test\.tsx?$/.test(name)) continue
  const file = join(src, name)
  // For a file directly in src this is the file's own name, which is no layer, so it is reported.
  const own = layerOf(file)
  if (!level.has(own)) {
    faults.push(`src/${name}: the folder src/${own} is not one of the app's layers`)
    continue
  }
  for (const match of readFileSync(file, 'utf8').matchAll(IMPORT)) {
    const target = match[1] ?? match[2]
    const path = target.startsWith('@/') ? join(src, target.slice(2)) : resolve(dirname(file), target)
    // Packages are skipped, and so are relative paths that lead out of src.
    if (!(target.startsWith('.') || target.startsWith('@/')) || !path.startsWith(src)) continue
    if (isIn(BROWSER, path) && !isIn(BROWSER, file) && !/\.web\.tsx?$/.test(name)) {
      faults.push(
        `src/${name}: phones would get ${target}, which only works in browsers; import it in a .web file`,
      )
    }
    const other = layerOf(path)
    // Equal levels are refused too, so containers can't import panel-kit. Screens (2) may import
    // stores (5), but services (6) may not.
    if (other !== own && level.has(other) && level.get(other) <= level.get(own)) {
      faults.push(
        `src/${name}: code in src/${own} may not import from src/${other} (${target}); hand it over instead`,
      )
    }
  }
}

for (const fault of faults) console.error(fault)
process.exit(faults.length ? 1 : 0)
