/*
 * Sends one gzipped envelope with two items and expects only the event to be kept.
 */
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import { gzipSync } from 'node:zlib'
import { crashReports } from './resources/crashes.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())

test("a phone's compressed report is kept, whatever else is sent with it", async () => {
  // The line break inside makes this item two lines of the envelope. A reader has to go by the
  // `length` of 23 in its header, as splitting at line breaks would lose its place before the
  // event.
  const attachment = 'not JSON,\nand two lines'
  const event = JSON.stringify({ message: 'a crash' })
  const envelope = [
    '{"event_id":"1"}',
    `{"type":"attachment","length":${attachment.length}}`,
    attachment,
    `{"type":"event","length":${event.length}}`,
    event,
  ].join('\n')
  const { status } = await fetch(`${sandbox.address}/api/1/envelope/`, {
    method: 'POST',
    headers: { 'content-encoding': 'gzip' },
    body: gzipSync(envelope),
  })
  assert.equal(status, 200)
  assert.deepEqual(crashReports(sandbox.world), [{ type: 'event', body: { message: 'a crash' } }])
})
