// Runs in the program's own VM context. Gives a stand-in for a native module exactly the functions that the installed
// one has.
const nothing = { async: async () => {}, sync: () => {}, getConstants: () => ({}) }

/** `answers` that the native module lacks are left out, so that calling them fails as on a phone. */
module.exports = function offer(target, { functions, classes = {} }, answers = {}, onMissing) {
  for (const [name, value] of Object.entries(answers)) if (typeof value === 'string') target[name] = value
  for (const [name, kind] of Object.entries(functions)) {
    target[name] = answers[name] ?? nothing[name] ?? nothing[kind]
  }
  for (const [name, own] of Object.entries(classes)) target[name] = classOf(own, answers[name])
  return new Proxy(target, {
    get(_, name) {
      if (typeof name === 'string' && !(name in target)) onMissing(name, new Error().stack)
      return target[name]
    },
  })
}

/** Every function gets the object first: `make` says what a new one holds, `get` what can be read from it. */
function classOf(functions, { make = () => {}, get = {}, ...answers } = {}) {
  class NativeObject extends globalThis.expo.SharedObject {
    constructor(...given) {
      super()
      Object.assign(this, make(...given))
    }
  }
  for (const [name, kind] of Object.entries(functions)) {
    const answer = answers[name] ?? nothing[kind]
    NativeObject[name] = answer
    NativeObject.prototype[name] = function (...given) {
      return answer(this, ...given)
    }
  }
  for (const [name, read] of Object.entries(get)) {
    Object.defineProperty(NativeObject.prototype, name, {
      get() {
        return read(this)
      },
    })
  }
  return NativeObject
}
