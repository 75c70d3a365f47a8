// Runs in the program's own VM context. Answers of React Native's TurboModules; those that aren't listed answer
// nothing.
const { Buffer } = require('node:buffer')
const { readFileSync } = require('node:fs')
const { fileURLToPath, URL } = require('node:url')

/** React Native passes headers as pairs on Android, as an object on iPhones. */
const pairsOf = (headers) => (Array.isArray(headers) ? headers : Object.entries(headers))

/**
 * Separates the parts in the body and is announced in the content type by sendForm. Both have to
 * agree, or the server finds no parts.
 */
const EDGE = 'edge-of-a-part'

/** The multipart body of a FormData; a part with a `uri` is a file. */
function multipart(parts) {
  // Each part is the edge, its headers with one line each, an empty line, the content and a line
  // end. An empty `string` still counts as content; only a missing one leads to reading the file.
  const pieces = parts.flatMap(({ headers, string, uri }) => [
    `--${EDGE}\r\n${pairsOf(headers)
      .map((pair) => `${pair.join(': ')}\r\n`)
      .join('')}\r\n`,
    string ?? readFileSync(fileURLToPath(uri)),
    '\r\n',
  ])
  // The last edge ends in two more hyphens, which closes the form. Pieces are joined as bytes,
  // since a picture's bytes wouldn't survive being turned into text.
  return Buffer.concat([...pieces, `--${EDGE}--\r\n`].map((piece) => Buffer.from(piece)))
}

module.exports = (setting) => {
  const { android, language, size, letterSize, insets, placeOf, kept, ask, connect, emit, fault } = setting
  const [major, minor, patch] = require('react-native/package.json').version.split('.').map(Number)
  const screen = { ...size, scale: 3, fontScale: letterSize }
  // Android is told physical pixels, iPhones points: a screen of 390 by 844 points is 1170 by 2532
  // pixels here.
  const pixels = { ...screen, width: size.width * 3, height: size.height * 3 }
  const granted = async (names) => Object.fromEntries(names.map((name) => [name, 'granted']))
  const grantedNotifications = async () => ({ status: 'granted', settings: {} })
  const NOWHERE = { x: 0, y: 0, left: 0, top: 0, width: 0, height: 0 }
  // A node that isn't laid out measures as zero everywhere, so the measuring functions below
  // always answer.
  const placeOrNowhere = (node) => placeOf(node) ?? NOWHERE
  const bounds = (node, { x, y, width, height } = placeOrNowhere(node)) => [x, y, width, height]

  /** Every animation ends at once. */
  const ended = ({ toValue = 0 }) => ({ finished: true, value: toValue, offset: 0 })
  const animations = {
    // The end is reported from a timer, after the caller has returned. Animations without a
    // `toValue` end at 0.
    startAnimatingNode: (_id, _node, config, end) => setTimeout(end, 10, ended(config)),
    // Android gets many calls in one list: numbers of functions, each with its values after it.
    queueAndExecuteBatchedOperations: (calls) =>
      calls.forEach((config, at) => {
        // Looks for the configurations among the mixed values; numbers have no `type` and are
        // skipped. The animation's number stands two places before its configuration, with the
        // node between them, as in the arguments of `startAnimatingNode`.
        if (!/^(frames|spring|decay)$/.test(config?.type)) return
        const end = [{ animationId: calls[at - 2], ...ended(config) }]
        setTimeout(emit, 10, 'onNativeAnimatedModuleAnimationFinished', end)
      }),
  }
  const sockets = new Map()
  // Set by `initNativeSdk`, which therefore has to run before `captureEnvelope`.
  let crashService

  /** An XMLHttpRequest that sends a form. */
  async function sendForm(id, { method, url, headers, data }) {
    // Goes after the program's own headers, because only this code knows the edge used in the
    // body.
    const type = ['content-type', `multipart/form-data; boundary=${EDGE}`]
    const answer = await ask(url, {
      method,
      headers: [...pairsOf(headers), type],
      body: multipart(data.formData),
    })
    // Without an answer, only the completing event is sent, with an error text. It comes last in
    // either case, as it ends the request for the program.
    if (answer) {
      emit('didReceiveNetworkResponse', [id, answer.status, Object.fromEntries(answer.headers), url])
      emit('didReceiveNetworkData', [id, Buffer.from(answer.body).toString()])
    }
    emit('didCompleteNetworkResponse', [id, answer ? null : 'No connection', false])
  }
  // Numbers for requests on iPhones, where the native side hands them out; on Android the program
  // brings its own.
  let requests = 0

  /** The second JavaScript runtime, where gestures and Reanimated run: it accepts every call and does nothing. */
  const installs = (name) => ({
    installTurboModule() {
      // Calls whose names begin with reg, get, make or create return a new empty object, for
      // callers that keep the result; all others return undefined.
      globalThis[name] = new Proxy(
        {},
        { get: (_, call) => () => (/^(reg|get|make|create)/.test(call) ? {} : undefined) },
      )
      return true
    },
  })

  return {
    PlatformConstants: {
      getConstants: () => ({
        reactNativeVersion: { major, minor, patch },
        ...(android ? { Version: 34, Release: '14' } : { osVersion: '18.1', interfaceIdiom: 'phone' }),
      }),
    },
    DeviceInfo: {
      getConstants: () => ({
        Dimensions: android
          ? { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels }
          : { window: screen, screen },
      }),
    },
    AppState: { getConstants: () => ({ initialAppState: 'active' }) },
    I18nManager: { getConstants: () => ({ isRTL: language.startsWith('ar'), localeIdentifier: language }) },
    ExceptionsManager: { reportException: ({ message, extraData }) => fault(message, extraData?.rawStack) },
    RNSentry: {
      async initNativeSdk({ dsn }) {
        // The DSN's path moves behind `/api`: `/5` becomes `/api/5/envelope/` on the same host.
        // `host` leaves out the key that stands before it.
        const { protocol, host, pathname } = new URL(dsn)
        crashService = `${protocol}//${host}/api${pathname}/envelope/`
        return true
      },
      async captureEnvelope(envelope) {
        await ask(crashService, { method: 'POST', body: Buffer.from(envelope, 'base64') })
        return true
      },
      fetchNativeRelease: async () => ({ id: 'com.tavemi.app2', version: '1.0.0', build: '1' }),
    },
    RNCAsyncStorage: {
      // The storage answers through callbacks with the error first, here null, and does so before
      // the call returns.
      getAllKeys: (answer) => answer(null, [...kept.keys()]),
      // One pair for each key, in the order asked; a key that isn't kept gets null.
      multiGet: (keys, answer) =>
        answer(
          null,
          keys.map((key) => [key, kept.get(key) ?? null]),
        ),
      multiSet(pairs, answer) {
        for (const [key, value] of pairs) kept.set(key, value)
        answer(null)
      },
      multiRemove(keys, answer) {
        for (const key of keys) kept.delete(key)
        answer(null)
      },
    },
    WebSocketModule: {
      connect(url, _protocols, _options, id) {
        const socket = connect(url)
        // Without a socket no event is sent and nothing is stored, so later calls with this `id`
        // do nothing.
        if (!socket) return
        sockets.set(id, socket)
        socket.onopen = () => emit('websocketOpen', { id, protocol: '' })
        // Every message is passed on as text.
        socket.onmessage = ({ data }) => emit('websocketMessage', { id, type: 'text', data })
        socket.onclose = ({ code, reason }) => emit('websocketClosed', { id, code, reason })
      },
      send: (text, id) => sockets.get(id)?.send(text),
      close: (_code, _reason, id) => sockets.get(id)?.close(),
    },
    Networking: {
      sendRequest(...given) {
        // The two systems call this differently: Android with separate values, iPhones with one
        // query and a callback for the request's number.
        if (android) {
          const [method, url, id, headers, data] = given
          return void sendForm(id, { method, url, headers, data })
        }
        const [query, begun] = given
        requests += 1
        // The program recognises a request's events by this number, so it gets it before sendForm
        // can emit any.
        begun(requests)
        void sendForm(requests, query)
      },
    },
    RNCNetInfo: { getCurrentState: async () => ({ type: 'wifi', isConnected: true, details: {} }) },
    RNPermissions: {
      check: async () => 'granted',
      request: async () => 'granted',
      checkMultiple: granted,
      requestMultiple: granted,
      checkNotifications: grantedNotifications,
      requestNotifications: grantedNotifications,
    },
    NativeAnimatedModule: animations,
    NativeAnimatedTurboModule: animations,
    NativeMicrotasksCxx: { queueMicrotask },
    NativeIdleCallbacksCxx: {
      // There are always 20 milliseconds left, so work that checks the time doesn't stop halfway.
      requestIdleCallback: (work) => setTimeout(work, 1, { didTimeout: false, timeRemaining: () => 20 }),
    },
    NativeDOMCxx: {
      getBoundingClientRect: (node) => bounds(node),
      measure(node, answer) {
        // The order matters: first the position within the parent, then the size, and last the
        // position on the screen.
        const { left, top, width, height, x, y } = placeOrNowhere(node)
        setTimeout(answer, 0, left, top, width, height, x, y)
      },
      measureInWindow: (node, answer) => setTimeout(answer, 0, ...bounds(node)),
      // The distance between two places on the screen: a view at x 30 lies at 10 within one at x
      // 20. The callback for failures is never used.
      measureLayout(node, other, _failed, answer) {
        const [x, y, width, height] = bounds(node)
        const [fromX, fromY] = bounds(other)
        setTimeout(answer, 0, x - fromX, y - fromY, width, height)
      },
    },
    RNCSafeAreaContext: {
      getConstants: () => ({ initialWindowMetrics: { insets, frame: { x: 0, y: 0, ...size } } }),
    },
    RNGestureHandlerModule: { installUIRuntimeBindings: () => true },
    WorkletsModule: installs('__workletsModuleProxy'),
    ReanimatedModule: installs('__reanimatedModuleProxy'),
  }
}
