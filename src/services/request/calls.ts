import { aepRequest } from './aepRequest'
import type { RequestOptions } from './types'

type Method = RequestOptions['method']

/** Sends calls to the brand's addresses that begin with `base`; with `headers` they go without the session's token. */
export const callsTo =
  (base: string, headers?: Record<string, string>) =>
  (method: Method, path = '', body?: unknown) =>
    aepRequest(base + path, { method, body, headers }, !headers)

/** As `callsTo`, for calls that take their JSON without the envelope. */
export const bareCallsTo =
  (base: string) =>
  (method: Method, path = '', body?: unknown) =>
    aepRequest(base + path, { method, body: JSON.stringify(body), disabledWapper: true })
