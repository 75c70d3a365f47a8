/*
 * Sends each call to AsyncStorage through one shared queue, so that a read issued after a write
 * gets the new value even if the caller didn't await the write.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { taskQueue } from '../taskQueue'
import type { KeyValueStore } from './types'

const next = taskQueue()

export const keyValue: KeyValueStore = {
  getItem: (key) => next(() => AsyncStorage.getItem(key)),
  // Panels also give numbers, which `localStorage` turns into text as well.
  setItem: (key, value) => next(() => AsyncStorage.setItem(key, String(value))),
  removeItem: (key) => next(() => AsyncStorage.removeItem(key)),
  // AsyncStorage answers with pairs of key and value, which become one record.
  multiGet: (keys) => next(async () => Object.fromEntries(await AsyncStorage.multiGet([...keys]))),
  getAllKeys: () => next(async () => [...(await AsyncStorage.getAllKeys())]),
}
