// Runs inside the program's own world, before the program: what the phone's engine lacks, and what Expo adds to it.
const { randomUUID } = require('node:crypto')

const missing = [
  [globalThis, 'WebAssembly', 'SharedArrayBuffer', 'Atomics', 'FinalizationRegistry', 'Iterator'],
  [Intl, 'PluralRules', 'RelativeTimeFormat', 'ListFormat', 'DisplayNames', 'Segmenter', 'Locale'],
  [Array.prototype, 'toSorted', 'toReversed', 'toSpliced', 'with'],
  [Array, 'fromAsync'],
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

class EventEmitter extends require('node:events') {
  addListener(name, listener) {
    this.on(name, listener)
    return { remove: () => this.off(name, listener) }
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
