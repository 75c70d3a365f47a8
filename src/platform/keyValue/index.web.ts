import type { KeyValueStore } from './types'

/** The browser's store answers at once, so each call is done before the next one begins. */
export const keyValue: KeyValueStore = {
  getItem: async (key) => localStorage.getItem(key),
  setItem: async (key, value) => localStorage.setItem(key, value),
  removeItem: async (key) => localStorage.removeItem(key),
  multiGet: async (keys) => Object.fromEntries(keys.map((key) => [key, localStorage.getItem(key)])),
  getAllKeys: async () => Object.keys(localStorage),
}
