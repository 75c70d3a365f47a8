/*
 * Starts a sandbox, downloads each chart library from its address in the settings, and checks that
 * its SHA-384 digest is the one named there and that pages of any origin may read it.
 */
import assert from 'node:assert/strict'
import { createHash } from 'node:crypto'
import { test } from 'node:test'
import values from '../settings/sandbox.json' with { type: 'json' }
import { startSandbox } from './server.ts'

test('pages find the chart libraries with the digests that the settings name', async () => {
  const sandbox = await startSandbox()
  for (const { address, integrity } of Object.values(values.charts)) {
    const answer = await fetch(address.replace('{origin}', sandbox.address))
    const digest = createHash('sha384')
      .update(await answer.bytes())
      .digest('base64')
    assert.equal(`sha384-${digest}`, integrity)
    assert.equal(answer.headers.get('access-control-allow-origin'), '*')
  }
  await sandbox.close()
})
