import type { DeviceSdk, SdkCompletion, SdkModule, SdkModuleName } from './types'

/** Calls that are repeated after a reconnection, since their effect lasts, each with the call that ends its effect. */
const LASTING_CALLS: Record<string, string> = {
  updateAuthorizeData: 'logout',
  initSDK: '',
  startBleScan: 'stopBleScan',
  setPhoneNetwork: '',
  setWifiNetworks: '',
}

const MAX_PAUSE = 15_000

interface Call {
  method: string
  args: object
  done: SdkCompletion
}

const failure = (message: string) => ({ success: false, message })

/**
 * Simulates the native device SDK in browsers and development builds, with the appliances of the sandbox. Keeps one
 * WebSocket to the sandbox from `initSDK` on.
 */
export class SimulatedSdk implements DeviceSdk {
  private socket: WebSocket | undefined
  private address = ''
  private secure: boolean
  private count = 0
  private failedAttempts = 0
  private pause: ReturnType<typeof setTimeout> | undefined
  private readonly queue: Call[] = []
  private readonly waiting = new Map<number, SdkCompletion>()
  private readonly lasting = new Map<string, object>()
  private readonly listeners = new Map<string, Set<(payload: any) => void>>()

  constructor(secure = false) {
    this.secure = secure
  }

  /** One connection serves all three modules; no two of them share a method or an event. */
  module(_name: SdkModuleName): SdkModule {
    return {
      call: (method, args, done) => this.call({ method, args: args ?? {}, done }),
      on: (event, listener) => {
        const group = this.listeners.get(event) ?? new Set()
        this.listeners.set(event, group.add(listener))
        return () => void group.delete(listener)
      },
    }
  }

  call({ method, args, done }: Call) {
    if (method in LASTING_CALLS) this.lasting.set(method, args)
    for (const [begin, end] of Object.entries(LASTING_CALLS)) if (end === method) this.lasting.delete(begin)
    if (method === 'initSDK') this.start((args as any).serverInfo?.openAPIInfo ?? '')
    if (this.socket?.readyState === 1) this.send({ method, args, done })
    else if (this.socket) this.queue.push({ method, args, done })
    else if (!this.address && ['updateAuthorizeData', 'logout'].includes(method))
      done(null, { success: true })
    else done(failure(this.address ? 'The sandbox does not answer' : 'The device SDK has not been started'))
  }

  /** Ends the connection for good. */
  close() {
    const { socket } = this
    this.address = ''
    this.socket = undefined
    clearTimeout(this.pause)
    socket?.close()
    this.abandon()
  }

  private start(address: string) {
    if (address === this.address && this.socket) return
    this.address = address
    const former = this.socket
    this.connect()
    former?.close()
    this.abandon()
  }

  private connect() {
    const socket = new WebSocket(`${this.secure ? 'wss' : 'ws'}://${this.address}/device-sdk`)
    this.socket = socket
    socket.onopen = () => {
      this.failedAttempts = 0
      const calls = this.queue.splice(0)
      for (const [method, args] of this.lasting) {
        if (!calls.some((call) => call.method === method)) this.send({ method, args, done: () => {} }, true)
      }
      for (const call of calls) this.send(call)
    }
    socket.onmessage = ({ data }) => {
      const { id, error, result, event, payload } = JSON.parse(String(data))
      if (event) for (const listener of [...(this.listeners.get(event) ?? [])]) listener(payload)
      const done = this.waiting.get(id)
      this.waiting.delete(id)
      done?.(error ?? null, result)
    }
    socket.onclose = () => {
      if (this.socket !== socket) return
      this.socket = undefined
      this.abandon()
      // Each pause is twice as long as the one before.
      const pause = Math.min(250 * 2 ** this.failedAttempts++, MAX_PAUSE)
      this.pause = setTimeout(() => this.socket ?? this.connect(), pause)
    }
  }

  /** `again`: the call only repeats an earlier one, after a reconnection. */
  private send({ method, args, done }: Call, again = false) {
    this.count += 1
    this.waiting.set(this.count, done)
    this.socket?.send(JSON.stringify({ id: this.count, method, args, again }))
  }

  /** Lets all calls fail that will get no answer. */
  private abandon() {
    const calls = [...this.waiting.values(), ...this.queue.splice(0).map((call) => call.done)]
    this.waiting.clear()
    for (const done of calls) done(failure('The connection to the sandbox was lost'))
  }
}
