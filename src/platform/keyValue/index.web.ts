import type { KeyValueStore } from './types'

/** `localStorage` is synchronous: calls need no queue to keep their order. */
export const keyValue: KeyValueStore = {
  getItem: async (key) => localStorage.getItem(key),
  setItem: async (key, value) => localStorage.setItem(key, value),
  removeItem: async (key) => localStorage.removeItem(key),
  multiGet: async (keys) => Object.fromEntries(keys.map((key) => [key, localStorage.getItem(key)])),
  getAllKeys: async () => Object.keys(localStorage),
}
