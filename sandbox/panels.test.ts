/*
 * Starts one sandbox server for the whole run and downloads panels from it as an app would, over
 * HTTP. The first test unpacks each panel's archive and has Hermes compile the script in it; the
 * second places fault orders in the sandbox's world and looks at what they do to a download. Both
 * read `sandbox`, which is set only once `before` has finished.
 */
import assert from 'node:assert/strict'
import { spawnSync } from 'node:child_process'
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { after, before, test } from 'node:test'
import { unzipSync } from 'fflate'
import { ordersOf } from './orders.ts'
import { panelNames, panelRelease, withStamps } from './panels/build.ts'
import { type Sandbox, startSandbox } from './server.ts'

let sandbox: Sandbox
before(async () => {
  sandbox = await startSandbox()
})
after(() => sandbox.close())

const COMPILERS: Record<string, string> = {
  linux: 'linux64-bin/hermesc',
  darwin: 'osx-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
}

/** Where an app that is built now looks for a product's panel. */
async function addressOf(name: string): Promise<string> {
  // `withStamps` fills in `{stamp}` from the panel's present build, and the sandbox's own address
  // replaces `{origin}`.
  const settings = readFileSync(new URL('../settings/sandbox.json', import.meta.url), 'utf8')
  const address = JSON.parse(await withStamps(settings)).products[name].templateDownloadUrl
  return address.replace('{origin}', sandbox.address)
}

test('every panel is at the address in its product’s record, and Hermes compiles it', async () => {
  for (const name of panelNames) {
    const { templateId } = await panelRelease(name)
    const answer = await fetch(await addressOf(name))
    const files = unzipSync(new Uint8Array(await answer.arrayBuffer()))
    const folder = mkdtempSync(join(tmpdir(), 'panel-'))
    const code = join(folder, 'panel.js')
    const script = files[`${templateId}/panel.js`]
    // A web panel's archive has `page.js` in place of `panel.js`, so there is nothing for Hermes
    // to compile.
    if (!script) {
      assert(files[`${templateId}/index.html`] && files[`${templateId}/page.js`], `${name}: no page`)
      continue
    }
    writeFileSync(code, script)
    const compiler = join(
      import.meta.dirname,
      '../node_modules/hermes-compiler/hermesc',
      COMPILERS[process.platform],
    )
    const done = spawnSync(compiler, ['-emit-binary', '-out', join(folder, 'panel.hbc'), code])
    assert.equal(done.status, 0, `${name}: ${done.stderr}`)
  }
})

test('tests can order that an answer comes slowly, changed or in part', async () => {
  const address = await addressOf('pumpR86')
  const whole = Buffer.from(await (await fetch(address)).arrayBuffer())
  const downloadWith = async (fault: object) => {
    ordersOf(sandbox.world).faults.push({ path: '.zip', times: 1, ...fault })
    return Buffer.from(await (await fetch(address)).arrayBuffer())
  }
  const begin = performance.now()
  // At four times its length per second, the archive takes about 250 ms; the limit of 200 below
  // leaves some room.
  assert.deepEqual(await downloadWith({ speed: whole.length * 4 }), whole)
  assert(performance.now() - begin > 200)
  assert.notDeepEqual(await downloadWith({ tamper: true }), whole)
  await assert.rejects(downloadWith({ breakAfter: 1000 }))
})
