import { keyValue } from '@/platform/keyValue'
import { secureStorage } from '@/platform/secure'
import { taskQueue } from '@/platform/taskQueue'

const next = taskQueue()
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
  getItem: (key: string) => next(() => read(key)),
  setItem: (key: string, value: string) => next(() => secureStorage.setItem(key, value)),
  removeItem: (key: string) => next(() => remove(key)),

  /** Changes several entries in the given order, and stops at the first failure. `null` removes an entry. */
  change: (entries: Record<string, string | null>) =>
    next(async () => {
      for (const [key, value] of Object.entries(entries)) {
        await (value === null ? remove(key) : secureStorage.setItem(key, value))
      }
    }),
}
