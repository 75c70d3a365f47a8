/*
 * Checks over HTTP that a running sandbox serves the pictures and a video under the addresses in
 * the settings. One server, started before the tests and closed after them, serves both; its
 * address takes the place of {origin}.
 */
import assert from 'node:assert/strict'
import { readFileSync } from 'node:fs'
import { after, before, test } from 'node:test'
import { type Sandbox, startSandbox } from './server.ts'

let sandbox: Sandbox
before(async () => {
  sandbox = await startSandbox()
})
after(() => sandbox.close())

test('every picture that the settings name is there', async () => {
  const settings = readFileSync(new URL('../settings/sandbox.json', import.meta.url), 'utf8')
  const paths = new Set(settings.match(/(?<=\{origin\})\/pictures\/[^"]+/g))
  // Without this, a pattern that matches nothing would give an empty set and the loop would check
  // nothing.
  assert.ok(paths.size > 20)
  for (const path of paths) {
    const answer = await fetch(sandbox.address + path)
    assert.equal(`${path} ${answer.status} ${answer.headers.get('content-type')}`, `${path} 200 image/png`)
  }
  // The slash stays encoded as %2f, so fetch doesn't resolve the two dots itself and the server
  // gets to see them.
  assert.equal((await fetch(`${sandbox.address}/pictures/products/..%2fmama.png`)).status, 404)
})

test('phones get the streamed video in parts', async () => {
  const { panels } = JSON.parse(readFileSync(new URL('../settings/sandbox.json', import.meta.url), 'utf8'))
  const address = panels.videos.replace('{origin}', sandbox.address)
  // Both ends of a range count: 4-7 are four bytes, where an MP4 file has the type of its first
  // box.
  const answer = await fetch(`${address}remote_control_video.mp4`, { headers: { range: 'bytes=4-7' } })
  assert.deepEqual([answer.status, await answer.text()], [206, 'ftyp'])
})
