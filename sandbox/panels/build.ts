import { createHash, createPrivateKey, sign } from 'node:crypto'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import { build } from 'esbuild'
import { type Zippable, zipSync } from 'fflate'
import settings from '../../settings/sandbox.json' with { type: 'json' }

const here = import.meta.dirname
const key = createPrivateKey(readFileSync(join(here, 'key.pem')))

/** A panel as it is published. */
interface Release {
  templateId: string
  /** Ten digits that change with the archive's content. */
  stamp: string
  archive: Uint8Array<ArrayBuffer>
}

const isWebPanel = (name: string) => existsSync(join(here, name, 'page.ts'))

/** Every panel has a folder here, named after its product in the settings. */
export const panelNames = readdirSync(here).filter(
  (name) => isWebPanel(name) || existsSync(join(here, name, 'index.tsx')),
)

const common = { bundle: true, write: false, minify: true, charset: 'utf8', logLevel: 'silent' } as const

/** The script of a web panel's page. */
async function pageScript(folder: string) {
  const result = await build({
    ...common,
    entryPoints: [join(folder, 'page.ts')],
    // Older phones' web views lack newer syntax.
    target: 'es2019',
    tsconfigRaw: {},
  })
  return result.outputFiles[0].text
}

/** The panel's code as one script; its value has the panel under `default`. */
async function script(folder: string) {
  const result = await build({
    ...common,
    entryPoints: [join(folder, 'index.tsx')],
    format: 'cjs',
    // Hermes lacks some newer syntax.
    target: 'es2019',
    jsx: 'transform',
    jsxFactory: '__quenmarSuperAppEnv__React.createElement',
    jsxFragment: '__quenmarSuperAppEnv__React.Fragment',
    // Imported pictures become part of the script; those in `files` are found by their path.
    loader: { '.png': 'dataurl' },
    tsconfigRaw: {},
  })
  return `(function(module){${result.outputFiles[0].text}\nreturn module.exports})({exports:{}})`
}

/** All files below a folder: a panel's `files` are published unchanged. */
function* filesBelow(folder: string): Iterable<string> {
  for (const name of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, name.name)
    if (name.isDirectory()) yield* filesBelow(path)
    else yield path
  }
}

async function make(name: string): Promise<Release> {
  const folder = join(here, name)
  const { templateDownloadUrl } = settings.products[name as keyof typeof settings.products]
  // …/templates/ID/ID.{stamp}.zip
  const templateId = templateDownloadUrl.split('/').at(-2)!
  const [file, code] = isWebPanel(name)
    ? ['page.js', await pageScript(folder)]
    : ['panel.js', await script(folder)]
  const content: Zippable = { [file]: new TextEncoder().encode(code) }
  const files = join(folder, 'files')
  for (const path of existsSync(files) ? filesBelow(files) : [])
    content[relative(files, path)] = readFileSync(path)
  // With a fixed time, the same sources give the same archive.
  const archive = zipSync({ [templateId]: content }, { mtime: '2026-01-01T00:00:00' })
  const digits = createHash('sha256').update(archive).digest().readUIntBE(0, 6) % 1e9
  return { templateId, stamp: String(1e9 + digits), archive: new Uint8Array(archive) }
}

const releases = new Map<string, Promise<Release>>()

/** The built panel; each one is built once in a run. */
export function panelRelease(name: string) {
  const release = releases.get(name) ?? make(name)
  releases.set(name, release)
  return release
}

/** The text of a settings file in which every panel's address leads to its present release. */
export async function withStamps(text: string) {
  let stamped = text
  for (const name of panelNames) {
    const { templateId, stamp } = await panelRelease(name)
    stamped = stamped.replaceAll(`/${templateId}.{stamp}.zip`, `/${templateId}.${stamp}.zip`)
  }
  return stamped
}

/** The signature that is published beside an archive, for the app to check. */
export function signature(archiveName: string, archive: Uint8Array) {
  const sha256 = createHash('sha256').update(archive).digest('hex')
  return sign(null, Buffer.from(`${archiveName}\n${sha256}`), key).toString('base64')
}
