/*
 * Keeps files in the browser's IndexedDB, with normalised paths as keys and bytes as values.
 * Folders exist only as beginnings of keys, so listing, moving or removing one works on a range of
 * keys. Object URLs are made on demand and reused until the content at their path changes, so the
 * methods that change content revoke them afterwards.
 */
import { inStore } from '../browser/database'
import { LEAST_ROOM, namesOf } from './path'
import type { Files } from './types'

// Media types that a browser must be told. It recognises pictures, sounds and videos by their first bytes.
const TYPES: Record<string, string> = {
  svg: 'image/svg+xml',
  html: 'text/html',
  js: 'text/javascript',
  css: 'text/css',
  json: 'application/json',
  txt: 'text/plain',
}

const pathOf = (path: string) => namesOf(path).join('/')
/** The keys of all files in a folder and its subfolders. */
const below = (folder: string) => (folder ? IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`) : undefined)

/** Object URLs by path. */
const addresses = new Map<string, string>()

/** Revokes the object URLs of a changed file or folder, since they still show the former content. */
function revokeAddresses(path: string) {
  for (const [name, address] of addresses) {
    // For "logs" this matches "logs" and "logs/a.txt", but not "logs-of-others/c.txt".
    if (name !== path && !name.startsWith(`${path}/`)) continue
    URL.revokeObjectURL(address)
    addresses.delete(name)
  }
}

async function readBytes(path: string): Promise<Uint8Array<ArrayBuffer>> {
  const bytes = await inStore('files', 'readonly', (store, ask) => ask(store.get(pathOf(path))))
  // An empty file passes, since an array without bytes is still truthy; only a missing key gives
  // undefined.
  if (!bytes) throw new Error(`There is no file "${path}"`)
  return new Uint8Array(bytes)
}

async function writeBytes(path: string, bytes: Uint8Array) {
  await inStore('files', 'readwrite', (store, ask) => ask(store.put(new Uint8Array(bytes), pathOf(path))))
  revokeAddresses(pathOf(path))
}

export const files: Files = {
  readBytes,
  writeBytes,
  readText: async (path) => new TextDecoder().decode(await readBytes(path)),
  writeText: async (path, text) => writeBytes(path, new TextEncoder().encode(text)),
  async appendText(path, text) {
    const more = new TextEncoder().encode(text)
    await inStore('files', 'readwrite', async (store, ask) => {
      // Reading and storing use the same store object and thus one transaction, so simultaneous
      // appends run one after another and none is lost. A missing file counts as empty.
      const former: Uint8Array = (await ask(store.get(pathOf(path)))) ?? new Uint8Array()
      const all = new Uint8Array(former.length + more.length)
      all.set(former)
      all.set(more, former.length)
      await ask(store.put(all, pathOf(path)))
    })
    revokeAddresses(pathOf(path))
  },
  exists: (path) =>
    inStore('files', 'readonly', async (store, ask) => {
      const name = pathOf(path)
      // The first count finds a file of this name, the second the files in a folder of this name.
      return (await ask(store.count(name))) + (await ask(store.count(below(name)))) > 0
    }),
  // There is nothing to create: a folder is only a part of its files' keys.
  makeFolder: async (path) => void namesOf(path),
  async list(path) {
    const folder = pathOf(path)
    const keys = await inStore('files', 'readonly', (store, ask) => ask(store.getAllKeys(below(folder))))
    // For "logs", the key "logs/deep/b.txt" is cut to "deep/b.txt", whose first name is "deep".
    // Several files in one subfolder give the same name, so the Set below removes repetitions.
    const names = keys.map(
      (key) =>
        String(key)
          .slice(folder ? folder.length + 1 : 0)
          .split('/')[0],
    )
    return [...new Set(names)]
  },
  size: async (path) => (await readBytes(path)).length,
  async move(from, to) {
    const [source, target] = [pathOf(from), pathOf(to)]
    await inStore('files', 'readwrite', async (store, ask) => {
      const keys = [...(await ask(store.getAllKeys(source))), ...(await ask(store.getAllKeys(below(source))))]
      if (!keys.length) throw new Error(`There is no file "${from}"`)
      const contents = await Promise.all(keys.map((key) => ask(store.get(key))))
      // All contents have been read by now, so deleting can't lose them. The target is cleared
      // before anything is stored, so a moved folder replaces the former one instead of mixing
      // with it.
      for (const key of keys) store.delete(key)
      store.delete(target)
      store.delete(below(target)!)
      keys.forEach((key, i) => {
        // Moving "logs" to "new" turns "logs/deep/b.txt" into "new/deep/b.txt". For a single file
        // nothing is left after the slice, so its key is the target itself.
        store.put(contents[i], target + String(key).slice(source.length))
      })
    })
    revokeAddresses(source)
    revokeAddresses(target)
  },
  async remove(path) {
    const name = pathOf(path)
    await inStore('files', 'readwrite', async (store, ask) => {
      store.delete(name)
      // Unlike count and getAllKeys, delete needs a key or a range, but below gives undefined for
      // the documents folder itself.
      await ask(store.delete(below(name) ?? IDBKeyRange.lowerBound('')))
    })
    revokeAddresses(name)
  },
  async download(address, path, { onProgress, signal } = {}) {
    const answer = await fetch(address, { signal })
    if (!answer.ok) throw new Error(`The server answered ${answer.status}`)
    const total = Number(answer.headers.get('content-length') ?? 0)
    const parts: Uint8Array<ArrayBuffer>[] = []
    let written = 0
    const reader = answer.body?.getReader()
    for (let next = await reader?.read(); next && !next.done; next = await reader?.read()) {
      parts.push(next.value)
      written += next.value.length
      onProgress?.(written, total)
    }
    // Stored only after the last part, so a download that fails or is aborted leaves the former
    // file as it was.
    await writeBytes(path, new Uint8Array(await new Blob(parts).arrayBuffer()))
  },
  async isFull() {
    const { quota = LEAST_ROOM, usage = 0 } = await navigator.storage.estimate()
    // If the browser gives no estimate, 20e6 - 0 is not below 20e6, so the storage doesn't count
    // as full.
    return quota - usage < LEAST_ROOM
  },
  async uri(path) {
    const name = pathOf(path)
    const bytes = addresses.has(name) ? undefined : await readBytes(path)
    if (bytes) {
      // "icon.SVG" gives "svg" and so image/svg+xml; an extension that isn't listed leaves the
      // type undefined.
      const type = TYPES[name.slice(name.lastIndexOf('.') + 1).toLowerCase()]
      addresses.set(name, URL.createObjectURL(new Blob([bytes], { type })))
    }
    return addresses.get(name)!
  },
}
