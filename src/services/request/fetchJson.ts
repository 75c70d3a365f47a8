import type { FetchResult } from './types'

export interface SendOptions {
  method?: string
  body?: any
  headers?: Record<string, string>
  /** Milliseconds until the request counts as lost. */
  timeout?: number
}

/** An answer whose HTTP status means failure. */
export class HttpError extends Error {
  readonly response: Response
  constructor(response: Response) {
    super(`HTTP ${response.status}`)
    this.response = response
  }
}

/** Sends a request and reads its answer, both within one time limit. */
export async function send<T>(
  url: string,
  { method = 'GET', body, headers, timeout = 10_000 }: SendOptions,
  read: (response: Response) => Promise<T>,
): Promise<T> {
  const fields = { ...headers }
  // `fetch` has to set the Content-Type of a form itself, since it holds the boundary between the form's parts.
  if (body instanceof FormData) delete fields['Content-Type']
  const control = new AbortController()
  const timer = setTimeout(() => control.abort(), timeout)
  try {
    return await read(
      await fetch(url, { method: method.toUpperCase(), body, headers: fields, signal: control.signal }),
    )
  } finally {
    clearTimeout(timer)
  }
}

/** Requests JSON. Never rejects: any failure comes back as `err`. */
export async function fetchJson<T = any>(url: string, options: SendOptions = {}): Promise<FetchResult<T>> {
  try {
    const data = await send(url, options, (response) => {
      if (!response.ok) throw new HttpError(response)
      return response.json()
    })
    return { data, success: true }
  } catch (err) {
    return { err, success: false }
  }
}

/** A request as a command line for the debug log, with the named headers only. */
export const curlLine = (url: string, method = 'GET', headers: Record<string, string>, names: string[]) =>
  [
    `curl -X ${method.toUpperCase()} '${url}'`,
    ...names.filter((name) => headers[name]).map((name) => `-H '${name}: ${headers[name]}'`),
  ].join(' ')
