/*
 * Gives panels the methods of AsyncStorage on top of the app's store. The calls go through one
 * queue, so those that a panel doesn't await still take effect in order, and each result goes to
 * the promise and to an optional callback. Writes are recorded under the current panel, which is
 * how `getAllKeys` and `clear` find its entries. The methods for one key use those for several.
 */
import { keyValue } from '@/platform/keyValue'
import { taskQueue } from '@/platform/taskQueue'
import { type Callback, withCallback } from '@/services/callback'
import { merge } from '@/services/FileStorage'
import { panelEntries } from '@/services/panels/panelStorage'
import { stores } from '@/stores/registry'

type Pair = readonly [key: string, value: string]

const next = taskQueue()
const current = () => stores.templates.data.get(stores.templates.current)?.id ?? ''

const answer = <T>(task: () => Promise<T>, callback?: Callback<T>) => withCallback(next(task), callback)

async function set(panel: string, pairs: readonly Pair[]) {
  for (const [key, value] of pairs) await panelEntries.set(panel, key, value)
}

async function mergeInto(panel: string, pairs: readonly Pair[]) {
  // The pairs are handled one by one: if one fails, those before it stay written and those after
  // it are left out.
  for (const [key, value] of pairs) {
    const stored = await keyValue.getItem(key)
    // A new key takes the value as it is, unparsed. Otherwise both have to be JSON:
    // `{"b":{"c":1}}` and `{"b":{"d":2}}` become `{"b":{"c":1,"d":2}}`.
    const merged = stored === null ? value : JSON.stringify(merge(JSON.parse(stored), JSON.parse(value)))
    await panelEntries.set(panel, key, merged)
  }
}

async function remove(keys: readonly string[]) {
  for (const key of keys) await panelEntries.remove(key)
}

/** The app's key-value store with the methods of AsyncStorage. A panel can only list and clear its own entries. */
export const storage = {
  getItem: (key: string, callback?: Callback<string | null>) => answer(() => keyValue.getItem(key), callback),
  setItem: (key: string, value: string, callback?: Callback<void>) =>
    storage.multiSet([[key, value]], callback),
  removeItem: (key: string, callback?: Callback<void>) => storage.multiRemove([key], callback),
  mergeItem: (key: string, value: string, callback?: Callback<void>) =>
    storage.multiMerge([[key, value]], callback),
  multiGet: (keys: readonly string[], callback?: Callback<[string, string | null][]>) =>
    answer(async () => {
      const found = await keyValue.multiGet(keys)
      // Keeps the order of the requested keys, with null for those that aren't stored.
      return keys.map((key): [string, string | null] => [key, found[key] ?? null])
    }, callback),
  multiSet(pairs: readonly Pair[], callback?: Callback<void>) {
    // Read at the call and not inside the task, as another panel may be current by the time the
    // queue gets there.
    const panel = current()
    return answer(() => set(panel, pairs), callback)
  },
  multiRemove: (keys: readonly string[], callback?: Callback<void>) => answer(() => remove(keys), callback),
  multiMerge(pairs: readonly Pair[], callback?: Callback<void>) {
    const panel = current()
    return answer(() => mergeInto(panel, pairs), callback)
  },
  getAllKeys(callback?: Callback<string[]>) {
    const panel = current()
    return answer(() => panelEntries.keysOf(panel), callback)
  },
  clear(callback?: Callback<void>) {
    const panel = current()
    // The keys are listed inside the task, so entries from writes that were queued earlier are
    // cleared too.
    return answer(async () => remove(await panelEntries.keysOf(panel)), callback)
  },
  // Reads aren't held back here, so there is nothing to flush.
  flushGetRequests: () => {},
}
