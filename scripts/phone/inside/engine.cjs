// Runs inside the program's own world, before the program: what the phone's engine lacks, and what Expo adds to it.
const { randomUUID } = require('node:crypto')

const missing = [
  [globalThis, 'WebAssembly', 'SharedArrayBuffer', 'Atomics', 'FinalizationRegistry', 'Iterator'],
  [
    Intl,
    'PluralRules',
    'RelativeTimeFormat',
    'ListFormat',
    'DisplayNames',
    'Segmenter',
    'Locale',
    'DurationFormat',
  ],
  [Array.prototype, 'toSorted', 'toReversed', 'toSpliced', 'with'],
  [Array, 'fromAsync'],
  [Object, 'groupBy'],
  [Map, 'groupBy'],
  [Promise, 'try'],
  [Set.prototype, 'union', 'intersection', 'difference', 'symmetricDifference'],
  [Set.prototype, 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom'],
]
for (const [owner, ...names] of missing) for (const name of names) delete owner[name]

// Only functions that ask for it keep their source.
const sourceOf = Function.prototype.toString
Function.prototype.toString = function () {
  const text = sourceOf.call(this)
  return /\[native code\]|show source/.test(text) ? text : `function ${this.name}() { [bytecode] }`
}

globalThis.HermesInternal = {
  hasPromise: () => true,
  useEngineQueue: () => true,
  getRuntimeProperties: () => ({ Build: 'Release' }),
}

class EventEmitter {
  listeners = new Map()
  addListener(name, listener) {
    if (!this.listeners.has(name)) this.listeners.set(name, new Set())
    this.listeners.get(name).add(listener)
    return { remove: () => this.removeListener(name, listener) }
  }
  removeListener(name, listener) {
    this.listeners.get(name)?.delete(listener)
  }
  removeAllListeners(name) {
    this.listeners.delete(name)
  }
  emit(name, ...values) {
    for (const listener of [...(this.listeners.get(name) ?? [])]) listener.call(this, ...values)
  }
  listenerCount(name) {
    return this.listeners.get(name)?.size ?? 0
  }
}
class SharedObject extends EventEmitter {
  release() {}
}
globalThis.expo = {
  EventEmitter,
  SharedObject,
  SharedRef: class extends SharedObject {},
  NativeModule: class extends EventEmitter {},
  modules: {},
  uuidv4: randomUUID,
  getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
}
