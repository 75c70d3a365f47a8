import { keyValue } from '@/platform/keyValue'
import { secureStorage } from '@/platform/secure'

/** The session and saved Wi-Fi passwords. Entries that older versions kept in the plain store move over when read. */
export const SecureStore = {
  async getItem(key: string): Promise<string | null> {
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
  },

  setItem: (key: string, value: string) => secureStorage.setItem(key, value),

  /** Also takes away what has not moved over yet. */
  async removeItem(key: string) {
    await Promise.all([secureStorage.removeItem(key), keyValue.removeItem(key)])
  },
}
