/*
 * Keeps secrets encrypted in the browser's database, with their key in a store of its own. All
 * access goes through one queue, so a read sees the writes that were called before it. The key is
 * made at first use, and a value that can't be decrypted reads as null, like one that was never
 * set.
 */
import { inStore } from '../browser/database'
import { taskQueue } from '../taskQueue'
import type { SecureStorage } from './types'

interface Encrypted {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const next = taskQueue()

let cachedKey: Promise<CryptoKey> | undefined

/** Scripts can use this key, but can't read it. */
function encryptionKey() {
  // Caches the promise and not the key, so that calls at the same time share one search. A failed
  // search is forgotten, and the next call tries again.
  cachedKey ??= findKey().catch((error) => {
    cachedKey = undefined
    throw error
  })
  return cachedKey
}

/** False for a damaged entry. Values that were encrypted with it are lost. */
const isKey = (entry: unknown): entry is CryptoKey =>
  Object.prototype.toString.call(entry) === '[object CryptoKey]'

async function findKey(): Promise<CryptoKey> {
  const stored = await inStore('keys', 'readonly', (store, ask) => ask(store.get('secrets')))
  if (isKey(stored)) return stored
  // The `false` forbids exporting the key. It is generated before the write begins, because an
  // IndexedDB transaction ends by itself while it waits for other work.
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  return inStore('keys', 'readwrite', async (store, ask) => {
    // Another tab may have stored its key first.
    const other = await ask(store.get('secrets'))
    if (isKey(other)) return other
    await ask(store.put(fresh, 'secrets'))
    return fresh
  })
}

/**
 * Binds each value to its name: data copied to another name can't be decrypted there.
 */
const cipher = (iv: Uint8Array<ArrayBuffer>, key: string) => ({
  name: 'AES-GCM',
  iv,
  additionalData: new TextEncoder().encode(key),
})

async function read(key: string): Promise<string | null> {
  // Looks for the key while the entry is being read. An error is dropped here, because the key is
  // asked for again below if there is an entry.
  encryptionKey().catch(() => {})
  const encrypted: Encrypted | undefined = await inStore('secrets', 'readonly', (store, ask) =>
    ask(store.get(key)),
  )
  if (!encrypted) return null
  try {
    const data = await crypto.subtle.decrypt(cipher(encrypted.iv, key), await encryptionKey(), encrypted.data)
    return new TextDecoder().decode(data)
  } catch {
    // Encrypted with a key that is gone: the value is lost, as on phones.
    return null
  }
}

async function write(key: string, value: string) {
  // AES-GCM must not use an iv twice with the same key, so each write draws a new one and stores
  // it beside the data.
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const data = await crypto.subtle.encrypt(
    cipher(iv, key),
    await encryptionKey(),
    new TextEncoder().encode(value),
  )
  await inStore('secrets', 'readwrite', (store, ask) => ask(store.put({ iv, data } satisfies Encrypted, key)))
}

export const secureStorage: SecureStorage = {
  getItem: (key) => next(() => read(key)),
  setItem: (key, value) => next(() => write(key, value)),
  removeItem: (key) => next(() => inStore('secrets', 'readwrite', (store, ask) => ask(store.delete(key)))),
}
