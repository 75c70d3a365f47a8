import type { TemplateService } from '@/panel-kit/service/TemplateService'
import { digests } from '@/platform/digest'

interface MiniTemplateMessage {
  cmd?: string
  data?: any
  /** Tells the page which of its requests is answered. */
  callbackID?: unknown
}

interface Page {
  post: (text: string) => void
  onBackState: (canGoBack: boolean) => void
}

const isRecord = (value: unknown): value is Record<string, any> => typeof value === 'object' && value !== null

/** For `JSON.stringify`: leaves out React elements. Functions are left out anyway. */
const withoutComponents = (_key: string, value: any) =>
  isRecord(value) && '$$typeof' in value ? undefined : value

function read(text: string): MiniTemplateMessage {
  try {
    const message = JSON.parse(text)
    return isRecord(message) ? message : {}
  } catch {
    return {}
  }
}

/** Messages between a web panel and the app. Released panels rely on their format. */
export class WebPanelBridge {
  private readonly service: Pick<TemplateService, 'operation'>
  private readonly page: Page
  /** Functions that the page may call, by the names that were sent to it in their place. */
  private readonly functions = new Map<string, () => unknown>()
  private readonly numbers = new Map<() => unknown, number>()

  constructor(service: Pick<TemplateService, 'operation'>, page: Page) {
    this.service = service
    this.page = page
  }

  send(cmd: string, data?: unknown, callbackID?: unknown) {
    this.page.post(JSON.stringify({ cmd, data, callbackID }, withoutComponents))
  }

  /** The page gets no answer if its call fails. */
  receive = async (text: string) => {
    const { cmd, data, callbackID } = read(text)
    try {
      if (cmd === 'callService') this.send('callback', await this.callService(data), callbackID)
      if (cmd === 'callAppFunc') this.send('callback', await this.callFunction(data), callbackID)
      if (cmd === 'onNavigationStateChange') this.page.onBackState(Boolean(data.canGoBack))
    } catch (error) {
      console.warn(`A web panel's "${cmd}" failed.`, error)
    }
  }

  private async callService({ func, params }: { func: string; params?: unknown[] | null }) {
    const operation = this.service.operation(func)
    if (!operation) throw new Error(`The panel service has no operation "${func}"`)
    // An argument that the page left out arrives as null.
    const result = await operation(...(params ?? []).map((value) => value ?? undefined))
    return func === 'getUniversalMenu' ? this.withNames(result) : result
  }

  private callFunction({ params = [] }: { params?: { funcHash: string }[] }) {
    const wanted = this.functions.get(params[0]?.funcHash)
    if (!wanted) throw new Error('The panel was not given this function')
    return wanted()
  }

  /** A copy of `value` with a name in place of each function. */
  private async withNames(value: any): Promise<any> {
    if (typeof value === 'function') return { funcHash: await this.nameOf(value), cmd: 'appFunc' }
    if (Array.isArray(value)) return Promise.all(value.map((entry) => this.withNames(entry)))
    if (!isRecord(value) || '$$typeof' in value) return value
    const members = Object.entries(value).map(async ([key, entry]) => [key, await this.withNames(entry)])
    return Object.fromEntries(await Promise.all(members))
  }

  /** A hash of the function's number, not of its source: with Hermes, all functions have the same source. */
  private async nameOf(action: () => unknown) {
    const number = this.numbers.get(action) ?? this.numbers.size
    this.numbers.set(action, number)
    const hex = await digests.sha256(`${number}`)
    const name = digests.toBase64(Uint8Array.from(hex.match(/../g)!, (byte) => Number.parseInt(byte, 16)))
    this.functions.set(name, action)
    return name
  }
}
