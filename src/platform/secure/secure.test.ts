import { inStore } from '../browserDatabase'
import { secureStorage } from './index'

test('secrets are kept in order, and never in plain text', async () => {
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
