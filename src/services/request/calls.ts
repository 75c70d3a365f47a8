import { aepRequest } from './aepRequest'
import type { IfLost, RequestOptions, RequestResult } from './types'

/** A POST has to say what is done when its answer gets lost; the other methods have a default. */
type Method = Exclude<RequestOptions['method'], 'POST' | undefined>
interface Call {
  <L, F>(method: 'POST', path: string, body: unknown, ifLost: IfLost<L, F>): Promise<RequestResult<unknown>>
  <L, F>(
    method: Method,
    path?: string,
    body?: unknown,
    ifLost?: IfLost<L, F>,
  ): Promise<RequestResult<unknown>>
}

/** Sends calls to the brand's addresses that begin with `base`; with `headers` they go without the session's token. */
export const callsTo =
  (base: string, headers?: Record<string, string>): Call =>
  (method: any, path = '', body?: unknown, ifLost?: IfLost) =>
    aepRequest(base + path, { method, body, ifLost, headers }, !headers)

/** As `callsTo`, for calls that take their JSON without the envelope. */
export const bareCallsTo =
  (base: string): Call =>
  (method: any, path = '', body?: unknown, ifLost?: IfLost) =>
    aepRequest(base + path, { method, body: JSON.stringify(body), disabledWapper: true, ifLost })
