/*
 * Runs `Templates` against a server that is only a pair of maps: tests fill them with archives and
 * signatures, and the mocked `fetch` and `files.download` answer from them. Whatever is downloaded
 * is written through `files`, which stays in place otherwise, so unpacking and loading really
 * happen. A second `Templates` in one test therefore acts as a restart of the app: its entries and
 * queue are new, but the stored releases are still there. Maps, download log and stored files are
 * emptied before each test.
 */
import { createHash, createPrivateKey, sign } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { waitFor } from '@testing-library/react'
import { strToU8, zipSync } from 'fflate'
import { reaction, when } from 'mobx'
import { files } from '@/platform/files'
import { TemplateStatus, Templates, templateKey } from './Templates'

const { Success, Downloading, DownloadFail, UnzipFail, GetComponentFail } = TemplateStatus
const key = createPrivateKey(readFileSync('sandbox/panels/key.pem'))

/**
 * The stamp is part of the address, and the entry's key is derived from the address. So
 * `product('pump', 1700000001)` and `product('pump', 1700000002)` are two releases of one panel.
 */
const product = (templateId: string, stamp = 1700000000) => ({
  templateId,
  templateDownloadUrl: `https://panels.test/${templateId}.${stamp}.zip`,
})
type Product = ReturnType<typeof product>

/**
 * The `panel` property on the component lets a test see which code was loaded.
 */
const panelCode = (name: string) => `({ default: Object.assign(() => null, { panel: '${name}' }) })`
const zip = (content: Record<string, string>) =>
  zipSync(Object.fromEntries(Object.entries(content).map(([path, text]) => [path, strToU8(text)])))
const archiveOf = (id: string) => zip({ [`${id}/panel.js`]: panelCode(id) })

/** Files on the maker's server, by address. */
const archives = new Map<string, Uint8Array | 'silent'>()
const signatures = new Map<string, string>()
/**
 * Panel ids in the order in which downloads begin, including those that fail or stall.
 */
const downloaded: string[] = []

/**
 * The signed text holds the archive's file name and its digest, so a signature fits just one
 * address and one content.
 */
function release({ templateDownloadUrl: address }: Product, archive: Uint8Array) {
  const digest = createHash('sha256').update(archive).digest('hex')
  const text = `${address.split('/').at(-1)}\n${digest}`
  archives.set(address, archive)
  signatures.set(`${address}.sig`, sign(null, Buffer.from(text), key).toString('base64'))
}

beforeEach(async () => {
  archives.clear()
  signatures.clear()
  downloaded.length = 0
  await files.remove('')
  jest.spyOn(console, 'warn').mockImplementation()
  window.fetch = jest.fn(async (address: any) => {
    const text = signatures.get(address)
    return { ok: Boolean(text), status: text ? 200 : 404, text: async () => text }
  }) as never
  jest.spyOn(files, 'download').mockImplementation(async (address, path, { onProgress } = {}) => {
    downloaded.push(address.match(/([\w-]+)\.\d+\.zip$/)?.[1] ?? '')
    const archive = archives.get(address)
    if (archive === 'silent') return new Promise(() => {})
    if (!archive) throw new Error('404')
    // 99.9 % is rounded down to 99.
    onProgress?.(archive.length * 0.999, archive.length)
    await files.writeBytes(path, archive)
  })
})
afterEach(() => jest.restoreAllMocks())

const statusOf = (templates: Templates, of: Product) => templates.data.get(templateKey(of))?.status

/**
 * Without a second argument this is a first request after a restart.
 */
async function outcome(of: Product, templates = new Templates()) {
  const panel = await templates.asyncGetComponent(of)
  return { panel: (panel as any)?.panel, status: statusOf(templates, of), templates }
}

test('a panel is downloaded once, with its progress, and later loaded without a network', async () => {
  const pump = product('pump')
  release(pump, archiveOf('pump'))
  const templates = new Templates()
  const seen: unknown[] = []
  reaction(
    () => templates.data.get(templateKey(pump)),
    (entry) => seen.push(entry?.status === Downloading ? entry.progress : entry?.status),
  )
  expect(await outcome(pump, templates)).toMatchObject({ panel: 'pump', status: Success })
  // The first 0 is the status `WaitInit`, the second the progress when the download begins. Then
  // come 99 % and `Success`.
  expect(seen).toEqual([0, 0, 99, Success])
  // With the server empty, the panel can only come from storage.
  archives.clear()
  signatures.clear()
  expect(await outcome(pump)).toMatchObject({ panel: 'pump', status: Success })
  expect(downloaded).toEqual(['pump'])
  expect(await files.list(`QuenmarTemplates/${templateKey(pump)}`)).toEqual(['pump'])
})

/**
 * Flips one bit of the middle byte, so the length stays the same but the digest doesn't.
 */
const tampered = (archive: Uint8Array) =>
  archive.map((byte, i) => (i === archive.length >> 1 ? byte ^ 1 : byte))

// The expected status tells how far the release got: a bad signature or id ends before unpacking,
// a bad archive while unpacking, and a missing or failing `panel.js` when it is loaded.
test.each<[string, string, (of: Product) => void, number]>([
  ['no signature', 'p', (of) => void archives.set(of.templateDownloadUrl, archiveOf('p')), DownloadFail],
  [
    'a byte changed on the way',
    'p',
    (of) => {
      release(of, archiveOf('p'))
      archives.set(of.templateDownloadUrl, tampered(archiveOf('p')))
    },
    DownloadFail,
  ],
  [
    'the release of another panel',
    'p',
    (of) => {
      const other = product('other')
      // Content and signature belong together here; only the signed file name differs from the one
      // requested.
      release(other, archiveOf('p'))
      archives.set(of.templateDownloadUrl, archiveOf('p'))
      signatures.set(`${of.templateDownloadUrl}.sig`, signatures.get(`${other.templateDownloadUrl}.sig`)!)
    },
    DownloadFail,
  ],
  ['a name that is a path', '../p', (of) => release(of, archiveOf('p')), DownloadFail],
  ['no archive at all', 'p', (of) => release(of, strToU8('<html>Sorry</html>')), UnzipFail],
  ['an entry outside the folder', 'p', (of) => release(of, zip({ 'p/../../../logs/x': '' })), UnzipFail],
  ['a folder with another name', 'p', (of) => release(of, archiveOf('q')), GetComponentFail],
  ['code that fails', 'p', (of) => release(of, zip({ 'p/panel.js': 'throw 1' })), GetComponentFail],
])('%s: the panel does not run, and a good release does afterwards', async (_name, id, prepare, status) => {
  const panel = product(id)
  prepare(panel)
  const { panel: none, templates, status: after } = await outcome(panel)
  expect([none, after]).toEqual([undefined, status])
  // The id `../p` is refused whatever the server offers, so no good release can follow.
  if (id !== 'p') return
  release(panel, archiveOf('p'))
  templates.notifyDownloads([panel])
  await new Promise<void>((resolve) =>
    reaction(
      () => statusOf(templates, panel) === Success,
      () => resolve(),
    ),
  )
})

test('a half-unpacked panel from a killed run is ignored', async () => {
  const pump = product('pump')
  const folder = `QuenmarTemplates/${templateKey(pump)}`
  // Unpacking uses this folder too and must empty it first.
  await files.writeText(`${folder}-new/pump/panel.js`, panelCode('half'))
  release(pump, archiveOf('pump'))
  expect((await outcome(pump)).panel).toBe('pump')
})

test('after an update the old release is used until the new one is complete', async () => {
  const [first, second] = [1, 2].map((stamp) => product('pump', 1700000000 + stamp))
  release(first, zip({ 'pump/panel.js': panelCode('first') }))
  await outcome(first)

  // This release also has no signature, so its download fails.
  archives.set(second.templateDownloadUrl, tampered(archiveOf('pump')))
  const templates = new Templates()
  const served = async (of: Product) => (await outcome(of, templates)).panel
  expect(await served(second)).toBe('first')
  // `downloading` is also false before the download begins, so the queue must be empty too.
  await when(() => !templates.downloading && !templates.waitDownloadList.length)
  expect([await served(second), templates.data.get(templateKey(second))?.filePath]).toEqual([
    'first',
    `QuenmarTemplates/${templateKey(first)}/pump`,
  ])

  release(second, zip({ 'pump/panel.js': panelCode('second') }))
  templates.notifyDownloads([second])
  // The entry keeps the status `Success` during an update, so a request returns at once with
  // whichever release is loaded. Hence the repeated attempts.
  await waitFor(async () => expect(await served(second)).toBe('second'))
})

test('a panel that the user waits for is downloaded even while another download runs', async () => {
  const [slow, wanted] = ['slow', 'wanted'].map((id) => product(id))
  for (const of of [slow, wanted]) release(of, archiveOf(of.templateId))
  archives.set(slow.templateDownloadUrl, 'silent')
  const templates = new Templates()
  templates.priorityDownloads([slow])
  // Otherwise `wanted` could simply be downloaded first, and nothing would run beside it.
  await when(() => statusOf(templates, slow) === Downloading)
  templates.priorityDownloads([wanted])
  expect((await outcome(wanted, templates)).panel).toBe('wanted')
})

test('the queue keeps its order, has no duplicates, and puts requested panels first', async () => {
  const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((id) => product(id))
  for (const of of [a, b, c, d]) release(of, archiveOf(of.templateId))
  const templates = new Templates()
  // Nothing is loaded yet at this point, so the queue can be examined. The repeated `a`, the
  // product that uses another's template, the one without an address and null are all left out.
  templates.notifyDownloads([a, b, a, { ...c, useOtherProductTemplate: 'x' }, { templateId: 'e' }, null])
  templates.notifyDownloads([b, c])
  expect(templates.waitDownloadList).toEqual([a, b, c])
  templates.priorityDownloads([d])
  await Promise.all([a, b, c, d].map(templates.asyncGetComponent))
  expect(downloaded).toEqual(['d', 'a', 'b', 'c'])
})

test('a stalled download is given up, and doesn’t hold up a panel that is already stored', async () => {
  const [slow, stored, next] = ['slow', 'stored', 'next'].map((id) => product(id))
  for (const of of [slow, stored, next]) release(of, archiveOf(of.templateId))
  await outcome(stored)
  archives.set(slow.templateDownloadUrl, 'silent')
  // Must come before the download begins, so that its timer is recorded.
  const timers = jest.spyOn(window, 'setTimeout')
  const templates = new Templates()
  templates.priorityDownloads([slow])
  expect((await outcome(stored, templates)).panel).toBe('stored')
  expect(statusOf(templates, slow)).toBe(Downloading)

  // `next` isn't marked as awaited, so it stays queued until `slow` has ended.
  const waiting = outcome(next, templates)
  // Calling the timer's callback directly spares the test the 30 seconds.
  const [giveUp] = timers.mock.calls.filter(([, delay]) => delay === 30_000).at(-1)!
  ;(giveUp as () => void)()
  expect((await waiting).panel).toBe('next')
  expect(statusOf(templates, slow)).toBe(DownloadFail)
})
