// A simulated phone: runs the app's program in Node.js, with stand-ins for native code.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { createRequire, SourceMap } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { compileFunction, createContext, runInContext } from 'node:vm'
import { SimulatedSdk } from '../../src/platform/deviceSdk/simulated.ts'
import { root } from '../lib.mjs'
import { Screen } from './screen.mjs'

const require = createRequire(import.meta.url)

/** The props of the components around a view, the nearest first. */
function propsAround({ handle }) {
  const found = []
  for (let part = handle; part; part = part.return) found.push(part.memoizedProps ?? {})
  return found
}

/** Heights of the system's bars: a small Android phone has buttons at the bottom, a large one a line to swipe. */
function barsOf({ system, size }) {
  const isSmall = size.height < 700
  const [top, bottom] = system === 'android' ? (isSmall ? [24, 48] : [32, 24]) : isSmall ? [20, 0] : [47, 34]
  return { top, bottom, left: 0, right: 0 }
}

/** The phone's setting for larger texts, at its highest: the app's own texts must not follow it. */
const LETTER_SIZE = 2

export class Phone {
  screen
  faults = []
  warnings = []
  /** Replaces the sandbox's address of the settings by that of the sandbox which runs now. */
  withSandbox
  /** How many requests wait for their answer. */
  openRequests = 0
  #program
  #world = createContext({})
  #global = runInContext('globalThis', this.#world)
  #callable = {}
  #sdk = new SimulatedSdk()
  #folder = mkdtempSync(join(tmpdir(), 'phone-'))
  #isOff = false

  /** The picture that is chosen whenever the album opens. */
  picture = join(root, 'src/assets/images/app/icon.png')

  /** `kept` and `secrets` are what the phone has stored; a second start takes them over. */
  constructor({ system, size, program, offers, address, language, kept = new Map(), secrets = new Map() }) {
    this.#program = program
    this.size = size
    this.screen = new Screen({ system, size, letterSize: LETTER_SIZE })
    this.bars = barsOf({ system, size })
    this.#giveBasics()
    this.#inside('engine.cjs')
    const setting = {
      android: system === 'android',
      language,
      size,
      letterSize: LETTER_SIZE,
      insets: this.bars,
      placeOf: ({ tag }) => this.screen.placeOf(tag),
      faces: this.screen.faces,
      kept,
      secrets,
      folder: this.#folder,
      picture: () => this.picture,
      ...this.#reach(address),
      emit: this.#emit,
      fault: this.fault,
    }
    const offer = this.#inside('offer.cjs')
    this.#giveReact(offers.react, this.#inside('reactNative.cjs')(setting), offer, address)
    this.#giveExpo(offers.expo, this.#inside('expo.cjs')(setting), offer)
    this.#global.nativeFabricUIManager = this.screen.manager()
    program.script.runInContext(this.#world)
    this.#callable.AppRegistry().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true })
  }

  /**
   * Runs a file of `inside` in the program's VM context: so its lists and errors belong to the program's own classes.
   */
  #inside(name) {
    const filename = join(import.meta.dirname, 'inside', name)
    const module = { exports: {} }
    const file = compileFunction(readFileSync(filename, 'utf8'), ['module', 'require'], {
      filename,
      parsingContext: this.#world,
    })
    file(module, require)
    return module.exports
  }

  /** A development build simulates the device SDK itself. */
  get isDevelopment() {
    return this.#global.__DEV__
  }

  #giveBasics() {
    const timer =
      (start) =>
      (work, ms, ...values) =>
        start(() => this.#isOff || work(...values), ms)
    const later = timer(setTimeout)
    const silent = () => {}
    const warn = (...values) => this.warnings.push(values.join(' '))
    const error = (...values) => {
      const cause = values.find((value) => value?.stack)
      this.fault(cause?.message ?? values.join(' '), cause?.stack)
    }
    Object.assign(this.#global, {
      global: this.#global,
      console: { log: silent, info: silent, debug: silent, warn, error },
      setTimeout: later,
      setInterval: timer(setInterval),
      setImmediate: (work, ...values) => later(work, 0, ...values),
      requestAnimationFrame: (work) => later(() => work(performance.now()), 8),
      clearTimeout,
      clearInterval,
      clearImmediate: clearTimeout,
      cancelAnimationFrame: clearTimeout,
      queueMicrotask,
      performance: { now: () => performance.now() },
      TextDecoder,
      TextEncoder,
      atob,
      btoa,
      RN$Bridgeless: true,
      RN$registerCallableModule: (name, module) => {
        this.#callable[name] = module
      },
      __nativeComponentRegistry__hasComponent: () => true,
    })
  }

  #giveReact(offered, answers, offer, address) {
    const modules = new Map()
    const sdk = this.#deviceSdk(address)
    this.#global.__turboModuleProxy = (name) => {
      if (!this.isDevelopment && /^RNQen(SDK|Device|User)ManagerModule$/.test(name)) return sdk
      if (!(name in offered)) return null
      if (!modules.has(name)) modules.set(name, offer({}, offered[name], answers[name], this.#missing(name)))
      return modules.get(name)
    }
    const get = (_, name) => this.#global.__turboModuleProxy(name)
    this.#global.nativeModuleProxy = new Proxy({}, { get })
  }

  /** The device SDK's modules, which only finished builds have: the sandbox's appliances answer. */
  #deviceSdk(address) {
    const subscribed = new Set()
    const own = {
      removeListeners() {},
      addListener: (event) => {
        if (!subscribed.has(event)) this.#sdk.module().on(event, (payload) => this.#emit(event, payload))
        subscribed.add(event)
      },
      initSDK: (args, done) => {
        const serverInfo = { openAPIInfo: new URL(address).host }
        this.#sdk.call({ method: 'initSDK', args: { ...args, serverInfo }, done })
      },
    }
    const call =
      (method) =>
      (...given) =>
        this.#sdk.call({ method, args: given.length > 1 ? given[0] : {}, done: given.at(-1) })
    return new Proxy(own, { get: (_, name) => own[name] ?? call(name) })
  }

  #emit = (name, value) => this.#callable.RCTDeviceEventEmitter().emit(name, value)

  #giveExpo(offered, answers, offer) {
    const { expo } = this.#global
    for (const [name, module] of Object.entries(offered)) {
      expo.modules[name] = offer(new expo.NativeModule(), module, answers[name], this.#missing(name))
    }
  }

  /**
   * The app may check whether a module has a function. Calling a missing one is a fault, even if the app catches the
   * error.
   */
  #missing = (module) => (name, stack) => {
    const [, , row, column] = this.#framesOf(stack)[0] ?? []
    const code = this.#program.text.split('\n', row)[row - 1]?.slice(column - 1)
    if (code?.match(/^\W?(\w+)\(/)?.[1] === name) this.fault(`${module} has no ${name}`, stack)
  }

  #framesOf = (stack) =>
    Array.from(stack.matchAll(/([^\s(]+):(\d+):(\d+)\)?$/gm)).filter(
      ([, file]) => file === this.#program.file,
    )

  /** Only the sandbox can be reached. */
  #reach(address) {
    const { sandboxHost } = JSON.parse(readFileSync(process.env.APP_SETTINGS, 'utf8'))
    const isSandbox = (url) => new URL(url).host === sandboxHost
    this.withSandbox = (text) => text.replaceAll(sandboxHost, new URL(address).host)
    const connect = (url) => (isSandbox(url) ? new WebSocket(this.withSandbox(url)) : undefined)
    const ask = async (url, { method, headers = [], body } = {}) => {
      if (!isSandbox(url)) return undefined
      this.openRequests++
      try {
        const answer = await fetch(this.withSandbox(url), {
          method,
          headers: headers.map((pair) => [...pair]),
          body,
        })
        return { status: answer.status, headers: [...answer.headers], body: await answer.arrayBuffer() }
      } catch {
        return undefined
      } finally {
        this.openRequests--
      }
    }
    return { ask, connect }
  }

  /** The outermost stack or row of tabs, as React hands it to each page in it. */
  navigator(type = 'stack') {
    for (const node of [...this.screen.nodes()].reverse()) {
      const found = propsAround(node).filter(({ navigation }) => navigation?.getState?.().type === type)
      if (found.length) return found.at(-1).navigation
    }
    throw new Error(`There is no ${type} on the screen`)
  }

  /** Records a fault, once: React Native reports some twice. */
  fault = (message, stack = '') => {
    const [text] = String(message).split('\n\nThis error is located at')
    if (this.faults.some((fault) => text.endsWith(fault.text))) return
    this.faults.push({ text, lines: this.#readable(stack) })
  }

  /** The lines of a stack trace as places in the sources, only the app's own if there are any. */
  #readable(stack) {
    const frames = this.#framesOf(stack)
    if (!frames.length) return []
    this.#program.places ??= new SourceMap(JSON.parse(readFileSync(`${this.#program.file}.map`, 'utf8')))
    const lines = frames.map(([, , row, column]) => {
      const { fileName, lineNumber } = this.#program.places.findOrigin(Number(row), Number(column))
      return `${fileName?.slice(1)}:${lineNumber}`
    })
    const own = lines.filter((line) => !line.startsWith('node_modules'))
    return (own.length ? own : lines).slice(0, 6)
  }

  /** An error that nobody catches, with its stack as a release's Hermes writes it. */
  throwUncaught(message) {
    const error = new this.#global.Error(message)
    error.stack = `Error: ${message}\n    at save (address at /data/app/1/program.bundle:1:2345)`
    this.#global.ErrorUtils.reportError(error)
  }

  end() {
    this.#isOff = true
    this.#sdk.close()
    rmSync(this.#folder, { recursive: true, force: true })
  }
}
