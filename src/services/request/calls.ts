import { aepRequest } from './aepRequest'

/** Sends calls to the brand's addresses that begin with `base`. */
export const callsTo =
  (base: string) =>
  (method: string, path = '', body?: unknown) =>
    aepRequest(base + path, { method, body })

/** For calls that take their JSON as it is, without the envelope. */
export const bareCallsTo = (base: string) => (method: string, path: string, body: object) =>
  aepRequest(base + path, { method, body: JSON.stringify(body), disabledWapper: true })
