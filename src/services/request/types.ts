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

export interface RequestOptions {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  body?: any
  headers?: Record<string, string>
  /** Brand backend: send the body as it is, without the envelope. */
  disabledWapper?: boolean
  /** Open API: leave out the header that names the app. */
  notAppId?: boolean
}

/** The session record that a log-in or a refresh gives. Times are seconds since 1970. */
export interface TokenInfo {
  token: string
  uid?: string
  refreshToken?: string
  createdAt?: number
  expiredAt?: number
}
