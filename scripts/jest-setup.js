// Adds what browsers have and jsdom lacks.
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

// IndexedDB clones what it stores, also a CryptoKey, which only Node's own message channel can clone.
const { MessageChannel, receiveMessageOnPort } = require('node:worker_threads')
define('structuredClone', (value) => {
  const { port1, port2 } = new MessageChannel()
  port1.postMessage(value)
  const copy = receiveMessageOnPort(port2).message
  port1.close()
  return copy
})
require('fake-indexeddb/auto')
