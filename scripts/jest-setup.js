// What browsers have and jsdom lacks.
const { webcrypto } = require('node:crypto')
const { TextDecoder, TextEncoder } = require('node:util')

const define = (name, value) =>
  Object.defineProperty(window, name, { value, configurable: true, writable: true })

define('crypto', webcrypto)
define('isSecureContext', true)
define('TextEncoder', TextEncoder)
define('TextDecoder', TextDecoder)
define(
  'ResizeObserver',
  class {
    observe() {}
    unobserve() {}
    disconnect() {}
  },
)
define('matchMedia', (query) => ({
  matches: false,
  media: query,
  addListener() {},
  removeListener() {},
  addEventListener() {},
  removeEventListener() {},
}))
