/** The answer of every call to the brand's backend and of every upload. */
export interface RequestResult<T = any> {
  /** 200 success, 0 lost on the way, otherwise the server's code, or 1. */
  code?: number
  message?: string
  success: boolean
  data?: T
  /** The session that asked has ended meanwhile: a failure that isn't shown. */
  isStale?: boolean
}

/** The answer of a call to the platform's open API. */
export interface OpenApiResponse<T = any> {
  data: T
  /** 0 when the request was lost on the way, otherwise absent. */
  code?: number
  /** Absent when the request was lost on the way. */
  status?: number
  success: boolean
  isStale?: boolean
}

export type FetchResult<T = any> = { success: true; data: T } | { success: false; err: unknown }

/** What the answers of all servers have in common. */
export type Answer = RequestResult & Pick<OpenApiResponse, 'status'>

/** How to find out whether something was added, or changed in a way that can't be repeated. */
export interface Look<L = any, F = any> {
  /** Requests the data in which the change has to show. */
  look: () => Promise<RequestResult<L>>
  /** Returns the added entry, or anything truthy if the change was made. */
  find: (seen: L) => F | undefined | false
  /**
   * Other entries may look just like the new one. `look`, which has to return a list, then also runs before the
   * request, and entries that it finds there don't count as new.
   */
  hasTwins?: boolean
  /**
   * Deletes the added entry if its page, which has reported a failure, then sends other values. Only for entries that
   * are added on a page of their own: elsewhere the second one may be meant to stand beside the first.
   */
  remove?: (found: F) => Promise<RequestResult>
}

/**
 * What to do when a request gets no answer: the server may have carried it out all the same.
 * - `fail`: nothing. For requests that only read, and what must never be sent twice, such as commands to an appliance.
 * - `again`: send it again. For changes that may be made twice without harm; the default for PUT.
 * - `remove`: send it again, and take a refusal as a sign that it was done before; the default for DELETE.
 * - one or more codes: send it again, and take a refusal with one of them as a sign that it was done before.
 * - a `Look`: ask the server whether it was done.
 */
export type IfLost<L = any, F = any> = 'fail' | 'again' | 'remove' | number | number[] | Look<L, F>

interface Options {
  body?: any
  headers?: Record<string, string>
  /** Brand backend: send the body as it is, without the envelope. */
  disabledWapper?: boolean
  /** Open API: leave out the header that names the app. */
  notAppId?: boolean
}

/** A POST may be anything: it has to say what is done when its answer gets lost. */
export type RequestOptions = Options &
  ({ method?: 'GET' | 'PUT' | 'DELETE'; ifLost?: IfLost } | { method: 'POST'; ifLost: IfLost })

/** The session record that a log-in or a refresh gives. Times are seconds since 1970. */
export interface TokenInfo {
  token: string
  uid?: string
  refreshToken?: string
  createdAt?: number
  expiredAt?: number
}
