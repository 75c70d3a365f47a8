import { keyValue } from '@/platform/keyValue'
import { secureStorage } from '@/platform/secure'
import { taskQueue } from '@/platform/taskQueue'

/** `null` removes an entry. */
type Entries = Record<string, string | null>

/**
 * Key of a change of several entries until all are written: an app killed in between completes it at its next start.
 */
const UNFINISHED = 'unfinishedChange'

const next = taskQueue()
/** The change that isn't complete yet. `undefined` until it is known whether an earlier run has left one. */
let unfinished: Entries | null | undefined

async function finish() {
  if (unfinished === undefined) unfinished = JSON.parse((await secureStorage.getItem(UNFINISHED)) ?? 'null')
  if (!unfinished) return
  const entries = Object.entries(unfinished)
  try {
    await secureStorage.setItem(UNFINISHED, JSON.stringify(unfinished))
  } catch (error) {
    // A full phone can't store this, but can still remove entries. They are removed in order, the most important one
    // first.
    if (entries.some(([, value]) => value !== null)) throw error
    await secureStorage.removeItem(UNFINISHED)
  }
  for (const [key, value] of entries) await (value === null ? remove(key) : secureStorage.setItem(key, value))
  await secureStorage.removeItem(UNFINISHED)
  unfinished = null
}

/** Also removes the entry from the plain store, where older versions kept it. */
const remove = async (key: string) => {
  await Promise.all([secureStorage.removeItem(key), keyValue.removeItem(key)])
}

async function read(key: string): Promise<string | null> {
  const value = await secureStorage.getItem(key)
  if (value !== null) return value
  const old = await keyValue.getItem(key)
  if (old === null) return null
  try {
    await secureStorage.setItem(key, old)
    await keyValue.removeItem(key)
  } catch {
    // The entry stays in the plain store until the next read.
  }
  return old
}

/** The session and saved Wi-Fi passwords. Entries that older versions kept in the plain store move over when read. */
export const SecureStore = {
  getItem: (key: string) =>
    next(async () => {
      await finish().catch(() => {})
      return unfinished && key in unfinished ? unfinished[key] : read(key)
    }),
  setItem: (key: string, value: string) => next(() => secureStorage.setItem(key, value)),
  removeItem: (key: string) => next(() => remove(key)),

  /**
   * Changes several entries together: all of them or none. If that fails, this run already reads the new values, and
   * each read tries again to write them.
   */
  change: (entries: Entries) =>
    next(async () => {
      await finish().catch(() => {})
      unfinished = entries
      await finish()
    }),
}
