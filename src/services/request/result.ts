import type { FetchResult, RequestResult } from './types'

/** Turns an answer of the brand's servers, good or bad, into the one record that callers read. */
export function toResult(answer: FetchResult): RequestResult<unknown> {
  if (!answer.success) return { code: 0, message: '', success: false, data: {} }
  const code = Number.parseInt(answer.data?.code, 10)
  return code === 200
    ? { code, message: '', success: true, data: answer.data.data }
    : { code: code || 1, message: answer.data?.message, success: false, data: {} }
}

/** The server has answered, but gave nothing; or nobody is logged in, and it wasn't asked. */
export const isRefusal = (answer: RequestResult) => !answer.success && answer.code !== 0

/** The answer to a change. Where it was lost, `look` asks how things stand, and `isDone` tells by that. */
export async function settled<T>(
  sent: Promise<RequestResult>,
  look: () => Promise<RequestResult<T>>,
  isDone: (seen: T) => boolean,
): Promise<RequestResult> {
  const answer = await sent
  if (answer.success || isRefusal(answer)) return answer
  const { success, data } = await look()
  return success && data && isDone(data) ? { success } : answer
}

/** For a deletion: what was seen has no such entry any more. */
export const lacks =
  (id: string | number | undefined) =>
  (seen: { id?: unknown }[]): boolean =>
    seen.every((one) => String(one.id) !== String(id))
