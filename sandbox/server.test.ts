/*
 * Checks over real connections whom the sandbox answers: first by session, then by the origin and
 * host name that a request claims. Each test starts a server of its own on a free port and closes
 * it in the end, even after a failed assertion.
 */
import assert from 'node:assert/strict'
import { request } from 'node:http'
import { test } from 'node:test'
import { WebSocket } from 'ws'
import { accounts } from './accounts.ts'
import { startSandbox } from './server.ts'

test('a call needs a session that hasn’t ended', async () => {
  const sandbox = await startSandbox()
  try {
    const { token } = accounts(sandbox.world).open('1001', 60)
    const ask = async (authorization: string) => {
      const answer = await fetch(`${sandbox.address}/aep/app/user/active`, { headers: { authorization } })
      return ((await answer.json()) as { code: number }).code
    }
    assert.equal(await ask(token), 200)
    assert.equal(await ask('someone'), 505)
    // The session was opened for 60 seconds; moving the world's clock 61 seconds ahead ends it
    // without waiting.
    sandbox.world.setClock(Date.now() + 61_000)
    assert.equal(await ask(token), 505)
  } finally {
    await sandbox.close()
  }
})

test('foreign pages can’t give orders, nor reach the sandbox by a host name of their own', async () => {
  const sandbox = await startSandbox()
  const { host, port } = new URL(sandbox.address)
  const ask = (method: string, path: string, headers: object) =>
    new Promise<number | undefined>((resolve) =>
      request({ port, host: '127.0.0.1', method, path, headers: { host, ...headers } }, (answer) => {
        // Only the status matters, but an unread body would hold up the connection.
        answer.resume()
        resolve(answer.statusCode)
      }).end(),
    )
  const connect = (origin: string) =>
    new Promise<string>((resolve) => {
      const socket = new WebSocket(`ws://${host}/device-sdk`, { origin })
      socket.on('open', () => resolve('open'))
      socket.on('error', () => resolve('refused'))
    })
  // There is no such appliance, so 404 shows that an order got past the checks, while 403 means it
  // was refused before.
  const button = '/sandbox/appliances/none/reach'
  const evil = 'http://evil.example'
  try {
    assert.deepEqual(
      await Promise.all([
        ask('POST', button, { origin: `http://${host}` }),
        ask('POST', button, {
          origin: 'https://port.tunnel.example',
          'x-forwarded-host': 'port.tunnel.example',
        }),
        ask('POST', button, { origin: evil }),
        ask('POST', button, { origin: 'null' }),
        ask('GET', '/sandbox/overview', { host: `localhost:${port}` }),
        ask('GET', '/sandbox/overview', { host: `evil.example:${port}` }),
        connect(`http://${host}`),
        connect(evil),
      ]),
      [404, 404, 403, 403, 200, 403, 'open', 'refused'],
    )
  } finally {
    await sandbox.close()
  }
})
