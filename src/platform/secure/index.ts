import * as SecureStore from 'expo-secure-store'
import { taskQueue } from '../taskQueue'
import type { SecureStorage } from './types'

const next = taskQueue()
// A pump session goes on, and renews its session token, while the phone is locked.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY }

export const secureStorage: SecureStorage = {
  getItem: (key) => next(() => SecureStore.getItemAsync(key, options)),
  setItem: (key, value) => next(() => SecureStore.setItemAsync(key, value, options)),
  removeItem: (key) => next(() => SecureStore.deleteItemAsync(key, options)),
}
