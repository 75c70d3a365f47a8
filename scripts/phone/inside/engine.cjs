// Runs in the program's own VM context, before it: removes what Hermes lacks, and adds Expo's globals.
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

// Hermes only keeps the source of functions with the directive 'show source'.
const sourceOf = Function.prototype.toString
Function.prototype.toString = function () {
  const text = sourceOf.call(this)
  return /\[native code\]|show source/.test(text) ? text : `function ${this.name}() { [bytecode] }`
}

// Hermes misreads dates such as "2026/3/4", "2026-3-4" and "Mar 4, 2026".
const MISREAD = /^\d+\/|^\d+-\d\b|^\d+-\d+-\d\b|^[A-Z][a-z]+ \d+,/
globalThis.Date = new Proxy(Date, {
  construct(target, given, self) {
    if (MISREAD.test(given[0])) console.error(new Error(`The phone's engine misreads the date "${given[0]}"`))
    return Reflect.construct(target, given, self)
  },
})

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
  // React Native passes on only the props named here: those of expo-linear-gradient, which drawing.mjs draws.
  getViewConfig: () => ({
    validAttributes: { colors: true, locations: true, startPoint: true, endPoint: true },
    directEventTypes: {},
  }),
}
