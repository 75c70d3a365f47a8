// Runs inside the program's own world. Gives a module just what its installed native side has.
const nothing = { async: async () => {}, sync: () => {}, getConstants: () => ({}) }

/** What an answer has beyond the native side stays out, so that a call of it fails as on a phone. */
module.exports = function offer(target, { functions, classes = {} }, answers = {}, onMissing) {
  for (const [name, value] of Object.entries(answers)) if (typeof value !== 'function') target[name] = value
  for (const [name, kind] of Object.entries(functions))
    target[name] = answers[name] ?? nothing[name] ?? nothing[kind]
  for (const [name, own] of Object.entries(classes)) target[name] = classOf(own, answers[name])
  return new Proxy(target, {
    get(_, name) {
      if (typeof name === 'string' && !(name in target)) onMissing(name, new Error().stack)
      return target[name]
    },
  })
}

function classOf(functions, Answer = class extends globalThis.expo.SharedObject {}) {
  const own = Object.entries(Object.getOwnPropertyDescriptors(Answer.prototype))
  for (const [name, { value }] of own) {
    if (typeof value === 'function' && name !== 'constructor' && !(name in functions))
      delete Answer.prototype[name]
  }
  for (const [name, kind] of Object.entries(functions)) {
    Answer.prototype[name] ??= nothing[kind]
    Answer[name] ??= nothing[kind]
  }
  return Answer
}
