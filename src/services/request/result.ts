import type { FetchResult, RequestResult } from './types'

/** Codes with which the brand's servers refuse a session token. */
export const SESSION_ENDED = [505, 526]

/** Turns an answer of the brand's servers, good or bad, into the one record that callers read. */
export function toResult(answer: FetchResult): RequestResult<unknown> {
  if (!answer.success) return { code: 0, message: '', success: false, data: {} }
  const code = Number.parseInt(answer.data?.code, 10)
  return code === 200
    ? { code, message: '', success: true, data: answer.data.data }
    : { code: code || 1, message: answer.data?.message, success: false, data: {} }
}

/** True if the server has refused, or wasn't asked since nobody is logged in; false if its answer got lost. */
export const isRefusal = (answer: RequestResult) => !answer.success && answer.code !== 0
