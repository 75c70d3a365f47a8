import { autorun, runInAction } from 'mobx'
import { appLife } from '@/platform/appLife'
import { keyValue } from '@/platform/keyValue'
import type { Read } from '@/services/request/readers'
import type { RootStores } from './registry'

/** How a field is stored. A reader checks the stored value as it would a server's answer, and drops what is invalid. */
type Encoding = 'list' | 'object' | 'map' | 'value' | Read<unknown>

/** A store whose `persisted` fields are kept for later runs. */
interface PersistedStore {
  readonly persisted: Readonly<Record<string, Encoding>>
  /** Names of properties that are never stored, at any depth. */
  readonly unsaved?: readonly string[]
  /** Called after the stored values were set: restores what can't be stored, such as functions of records. */
  restored?(): void
}

/** Changes within this time share one write. */
const WRITE_DELAY = 500
/** Milliseconds until the first check for changes, so that it doesn't delay the first page. */
const FIRST_DELAY = 1000

const dueSaves = new Set<() => void>()
const writes = new Set<Promise<void>>()
/** The latest text for each name, whether written yet or not. */
const latest = new Map<string, string>()

const isMap = (value: unknown): value is Record<string, any> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const fieldsOf = (store: PersistedStore) => store as unknown as Record<string, any>

const replacerOf = ({ unsaved }: PersistedStore) =>
  unsaved && ((name: string, value: unknown) => (unsaved.includes(name) ? undefined : value))

function encode(store: PersistedStore) {
  const fields = Object.entries(store.persisted).map(([name, encoding]) => {
    const value = fieldsOf(store)[name]
    return [name, encoding === 'map' ? Object.fromEntries(value) : value]
  })
  return JSON.stringify(Object.fromEntries(fields), replacerOf(store))
}

/** A field's value from its stored form; undefined if that is invalid. */
function decode(encoding: Encoding, stored: unknown, current: unknown) {
  if (typeof encoding === 'function') return encoding(stored)
  if (encoding === 'list') return Array.isArray(stored) ? stored.filter((entry) => entry !== null) : undefined
  if (encoding === 'value') return typeof stored === typeof current ? stored : undefined
  return isMap(stored) ? stored : undefined
}

function write(name: string, text: string) {
  const done = put(name, text)
    .catch((error) => console.warn(`"${name}" could not be saved.`, error))
    .finally(() => writes.delete(done))
  latest.set(name, text)
  writes.add(done)
}

/** When the storage is full, the old text is removed first: that makes room, and it may belong to a former account. */
async function put(name: string, text: string) {
  try {
    await keyValue.setItem(name, text)
  } catch {
    // A newer text is written by its own call.
    if (latest.get(name) !== text) return
    await keyValue.removeItem(name)
    if (latest.get(name) === text) await keyValue.setItem(name, text)
  }
}

function saveSoon(save: () => void, delay: number) {
  const saveNow = () => {
    clearTimeout(timer)
    dueSaves.delete(saveNow)
    save()
  }
  const timer = setTimeout(saveNow, delay)
  dueSaves.add(saveNow)
}

/** Writes all pending changes immediately. */
export async function saveStores() {
  for (const save of [...dueSaves]) save()
  await Promise.all(writes)
}

/** Sets a store's fields from what was saved under `name`, and saves them from now on whenever they change. */
export async function restoreStore(name: string, store: PersistedStore) {
  let saved = encode(store)
  let delay = FIRST_DELAY
  autorun(
    () => {
      const text = encode(store)
      if (text === saved) return
      saved = text
      write(name, text)
    },
    {
      scheduler(save) {
        saveSoon(save, delay)
        delay = WRITE_DELAY
      },
    },
  )
  try {
    const text = await keyValue.getItem(name)
    const stored: unknown = text && JSON.parse(text)
    if (!text || !isMap(stored)) return
    runInAction(() => {
      for (const [field, encoding] of Object.entries(store.persisted)) {
        const value = decode(encoding, stored[field], fieldsOf(store)[field])
        if (value === undefined) continue
        // A map is filled instead of replaced, since other code may hold it.
        if (encoding === 'map') fieldsOf(store)[field].replace(value)
        else fieldsOf(store)[field] = value
      }
      store.restored?.()
    })
    saved = text
  } catch (error) {
    // The store starts as it is, and its next change replaces the broken entry.
    console.warn(`The stored data of "${name}" could not be read.`, error)
  }
}

type PersistedStoreName = {
  [Name in keyof RootStores]: RootStores[Name] extends { persisted: object } ? Name : never
}[keyof RootStores]

/**
 * All persisted stores, in the order in which they are restored, and whether the app's start waits for each. `appState`
 * comes first: it decides which servers are used, and restored homes send requests immediately.
 */
const IS_AWAITED: Record<PersistedStoreName, boolean> = {
  appState: true,
  homes: true,
  deviceList: true,
  deviceData: false,
  scenes: false,
  deviceShare: false,
}

/** Restores every persisted store. Resolves when homes and devices are restored; the others follow later. */
export async function initCache(stores: object) {
  const restore = async (name: string) => {
    const store = (stores as Record<string, Partial<PersistedStore> | undefined>)[name]
    if (store?.persisted) await restoreStore(name, store as PersistedStore)
  }
  appLife.onStateChange((state) => {
    if (state !== 'active') void saveStores()
  })
  for (const [name, isAwaited] of Object.entries(IS_AWAITED)) {
    const restored = restore(name)
    if (isAwaited) await restored
  }
}
