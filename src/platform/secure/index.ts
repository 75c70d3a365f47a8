import * as SecureStore from 'expo-secure-store'
import { taskQueue } from '../taskQueue'
import type { SecureStorage } from './types'

const next = taskQueue()
// Readable while the phone is locked: a pump session then goes on, and renews its token.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY }

export const secureStorage: SecureStorage = {
  getItem: (key) => next(() => SecureStore.getItemAsync(key, options)),
  setItem: (key, value) => next(() => SecureStore.setItemAsync(key, value, options)),
  removeItem: (key) => next(() => SecureStore.deleteItemAsync(key, options)),
}
