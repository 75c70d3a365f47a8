import { inOrder } from '@/platform/inOrder'
import { keyValue } from '@/platform/keyValue'
import { secureStorage } from '@/platform/secure'

/** `null` takes an entry away. */
type Entries = Record<string, string | null>

/** Holds a change of several entries until all are written: an app killed in between completes it at its next start. */
const UNFINISHED = 'unfinishedChange'

const next = inOrder()
/** What is still to be written; `undefined` until it is known what a former run has left. */
let unfinished: Entries | null | undefined

async function finish() {
  if (unfinished === undefined) unfinished = JSON.parse((await secureStorage.getItem(UNFINISHED)) ?? 'null')
  if (!unfinished) return
  const entries = Object.entries(unfinished)
  try {
    await secureStorage.setItem(UNFINISHED, JSON.stringify(unfinished))
  } catch (error) {
    // A full phone can still forget: the first entry that goes then decides.
    if (entries.some(([, value]) => value !== null)) throw error
    await secureStorage.removeItem(UNFINISHED)
  }
  for (const [key, value] of entries) await (value === null ? remove(key) : secureStorage.setItem(key, value))
  await secureStorage.removeItem(UNFINISHED)
  unfinished = null
}

/** Also takes away what has not moved over yet. */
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
    // It stays where it is until the next read.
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
   * Changes entries that belong together, all of them or none. What can't be written counts for this run, and is tried
   * again at the next read.
   */
  change: (entries: Entries) =>
    next(async () => {
      await finish().catch(() => {})
      unfinished = entries
      await finish()
    }),
}
