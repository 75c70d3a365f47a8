/*
 * Keeps a map of keys to JSON values in one file. Each operation waits its turn in the queue of
 * its file name, reads and parses the whole file, and a change then edits the map and writes all
 * of it back. Writing goes to a second file that is moved over the first, so a write that fails
 * halfway leaves the former content. A missing file is completed from that second file or created
 * empty on first use.
 */
import { files } from '@/platform/files'
import { taskQueue } from '@/platform/taskQueue'
import { type Callback, withCallback } from './callback'

type Pair = [key: string, value: unknown]

const isPair = (entry: unknown): entry is Pair => Array.isArray(entry) && entry.length >= 2
const isGroup = (value: unknown): value is object => typeof value === 'object' && value !== null

/** Deep merge of `value` into `stored`: properties that only `stored` has stay. */
export function merge(stored: unknown, value: unknown): unknown {
  // Plain values and null replace what is stored; only objects and arrays are merged member by
  // member.
  if (!isGroup(value)) return value
  // An array merged into an object, or the reverse, starts from nothing, so the stored value is
  // dropped. The Map holds a name such as `__proto__` as ordinary data instead of changing a
  // prototype.
  const former = new Map(
    isGroup(stored) && Array.isArray(stored) === Array.isArray(value) ? Object.entries(stored) : [],
  )
  for (const [name, member] of Object.entries(value)) {
    // An undefined member leaves the stored one as it is, whereas null overwrites it.
    if (member !== undefined) former.set(name, merge(former.get(name), member))
  }
  // Arrays merge by index: [9] merged into [1, 2] sets index 0 and gives [9, 2].
  return Array.isArray(value) ? [...former.values()] : Object.fromEntries(former)
}

/** Runs `step`; an error names the operation. */
async function during<T>(operation: string, step: () => Promise<T>): Promise<T> {
  try {
    return await step()
  } catch (error) {
    throw new Error(`error in ${operation} ${(error as Error).message}`)
  }
}

function assertList(operation: string, list: unknown): asserts list is unknown[] {
  if (!Array.isArray(list)) throw new Error(`input to ${operation} is not an array.`)
}

/** One queue for each file: all `FileStorage` objects of the same name share it. */
const queues = new Map<string, ReturnType<typeof taskQueue>>()

/**
 * A small key-value store in one JSON file, read and written whole. Operations on it follow each other, and a write
 * replaces the file only when it is complete.
 */
export class FileStorage {
  readonly name: string
  readonly fileName: string
  initDone = false
  private readonly partial: string
  private readonly next: ReturnType<typeof taskQueue>

  constructor(name: string) {
    this.name = name
    this.fileName = `${name}.rnjs`
    this.partial = `${this.fileName}.new`
    // Two objects with separate queues could both read the old file, and the later write would
    // then lose the other's change.
    this.next = queues.get(name) ?? taskQueue()
    queues.set(name, this.next)
  }

  init() {
    return this.next(() => this.ensureFile())
  }

  flushGetRequests() {
    return true
  }

  getItem(key: string) {
    return this.read('getItem', (items) => items.get(key))
  }

  setItem(key: string, value: unknown) {
    // JSON has no undefined, so setting a key to undefined leaves it out of the file.
    return this.change('setItem', (items) => items.set(key, value))
  }

  removeItem(key: string) {
    return this.change('removeItem', (items) => items.delete(key))
  }

  mergeItem(key: string, value: unknown) {
    return this.change('mergeItem', (items) => items.set(key, merge(items.get(key), value)))
  }

  clear() {
    // The old content is not parsed, so this also works on a file with invalid JSON, where the
    // other operations fail.
    return this.next(async () => {
      await this.ensureFile()
      await this.write(new Map())
    })
  }

  async multiGet(keys: string[], callback?: Callback<Pair[]>) {
    // Since the method is async, a wrong argument rejects the promise instead of throwing;
    // `callback` is not called then.
    assertList('multiGet', keys)
    return this.read('multiGet', (items) => keys.map((key): Pair => [key, items.get(key)]), callback)
  }

  getAllKeys(callback?: Callback<string[]>) {
    return this.read('getAllKeys', (items) => [...items.keys()], callback)
  }

  async multiSet(pairs: Pair[]) {
    assertList('multiSet', pairs)
    await this.change('multiSet', (items) => {
      for (const [key, value] of pairs.filter(isPair)) items.set(key, value)
    })
  }

  async multiRemove(keys: string[]) {
    assertList('multiRemove', keys)
    await this.change('multiRemove', (items) => {
      for (const key of keys) items.delete(key)
    })
  }

  async multiMerge(pairs: Pair[]) {
    assertList('multiMerge', pairs)
    await this.change('multiMerge', (items) => {
      for (const [key, value] of pairs.filter(isPair)) items.set(key, merge(items.get(key), value))
    })
  }

  private read<T>(operation: string, pick: (items: Map<string, any>) => T, callback?: Callback<T>) {
    return withCallback(
      this.next(async () => pick(await this.items(operation))),
      callback,
    )
  }

  private change(operation: string, edit: (items: Map<string, any>) => void) {
    // Reading, editing and writing form one queued task, so no other operation on this file can
    // come in between. Errors of the write itself pass on without an operation name.
    return this.next(async () => {
      const items = await this.items(operation)
      edit(items)
      await this.write(items)
    })
  }

  private async items(operation: string): Promise<Map<string, any>> {
    // A failed read is taken as a missing file. `ensureFile` stays outside `during` below, so its
    // errors are named init only and not twice.
    const found = await files.readText(this.fileName).catch(() => undefined)
    if (found === undefined) await this.ensureFile()
    return during(
      operation,
      async () => new Map(Object.entries(JSON.parse(found ?? (await files.readText(this.fileName))))),
    )
  }

  /**
   * Runs inside a task of the queue and therefore must not queue anything itself.
   */
  private ensureFile() {
    if (this.initDone) return Promise.resolve()
    return during('init', async () => {
      if ((await files.exists(this.fileName)) || (await this.recover())) return
      this.initDone = true
      await this.write(new Map())
    })
  }

  private async write(items: Map<string, any>) {
    await files.writeText(this.partial, JSON.stringify(Object.fromEntries(items)))
    await files.move(this.partial, this.fileName)
  }

  /**
   * Completes a broken write: some phones delete a file before they rename the new one, and the app may end in between.
   */
  private async recover() {
    try {
      // Parsing tests whether the write was complete: text cut off as {"a": throws, and the
      // partial file is then not used.
      JSON.parse(await files.readText(this.partial))
      await files.move(this.partial, this.fileName)
      return true
    } catch {
      return false
    }
  }
}
