/*
 * Stores secrets through the module, then opens the database beneath it to see what is really
 * kept. The second test damages the stored key and loads the module again, since a loaded copy
 * would go on with the key it has cached.
 */
import { inStore } from '../browser/database'
import { secureStorage } from './index'

test('secrets are written in order, and never in plain text', async () => {
  // Neither write is awaited before the read, so only the queue's order makes the second value the
  // answer.
  const writes = [secureStorage.setItem('token', 'first'), secureStorage.setItem('token', 'second-token')]
  expect(await secureStorage.getItem('token')).toBe('second-token')
  await Promise.all(writes)

  const kept: any = await inStore('secrets', 'readonly', (store, ask) => ask(store.get('token')))
  const key: any = await inStore('keys', 'readonly', (store, ask) => ask(store.get('secrets')))
  expect(Buffer.from(kept.data).toString('latin1')).not.toContain('second-token')
  expect(JSON.stringify(Object.entries(localStorage))).not.toContain('second-token')
  await expect(crypto.subtle.exportKey('raw', key)).rejects.toThrow()

  await secureStorage.removeItem('token')
  expect(await secureStorage.getItem('token')).toBeNull()
})

test('a damaged key is replaced, and values encrypted with it count as missing', async () => {
  await secureStorage.setItem('token', 'lost')
  await inStore('keys', 'readwrite', (store, ask) => ask(store.put({ damaged: true }, 'secrets')))
  const afterReload = () => {
    let fresh = secureStorage
    // Gives a copy of the module without a cached key, as a reload would, while the database keeps
    // its contents.
    jest.isolateModules(() => {
      fresh = require('./index').secureStorage
    })
    return fresh
  }
  const second = afterReload()
  expect(await second.getItem('token')).toBeNull()
  await second.setItem('token', 'kept')
  // A third copy can read the value only if the new key was stored, and not just cached by the
  // second.
  expect(await afterReload().getItem('token')).toBe('kept')
})
