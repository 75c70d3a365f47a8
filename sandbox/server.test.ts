import assert from 'node:assert/strict'
import { test } from 'node:test'
import { accounts } from './accounts.ts'
import { startSandbox } from './server.ts'

test('a call counts only with a living session', async () => {
  const sandbox = await startSandbox()
  try {
    const { token } = accounts(sandbox.world).open('1001', 60)
    const ask = async (authorization: string) => {
      const answer = await fetch(`${sandbox.address}/aep/app/user/active`, { headers: { authorization } })
      return ((await answer.json()) as { code: number }).code
    }
    assert.equal(await ask(token), 200)
    assert.equal(await ask('someone'), 505)
    sandbox.world.setClock(Date.now() + 61_000)
    assert.equal(await ask(token), 505)
  } finally {
    await sandbox.close()
  }
})
