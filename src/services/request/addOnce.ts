import { isRefusal } from './result'
import type { RequestResult } from './types'

interface Kind<T, L, F> {
  add: (one: T) => Promise<RequestResult>
  /** Where it would stand, once it was added. */
  look: (one: T) => Promise<RequestResult<L>>
  find: (seen: L, one: T) => F | undefined
  /** Takes back what was found. */
  remove?: (found: F, one: T) => Promise<RequestResult>
}

/**
 * For a form that adds something: nothing is there twice. When no answer came, the server is asked whether it has it
 * all the same, at once and before anything is sent again. What was changed meanwhile takes its place.
 */
export function addOnce<T, L, F>({ add, look, find, remove }: Kind<T, L, F>) {
  let lost: T | undefined
  const search = async (one: T): Promise<RequestResult<F>> => {
    const { data, ...answer } = await look(one)
    return answer.success && data ? { ...answer, data: find(data, one) } : answer
  }
  return async (one: T): Promise<RequestResult> => {
    if (lost) {
      const found = await search(lost)
      if (!found.success || (found.data && JSON.stringify(one) === JSON.stringify(lost))) return found
      const removed = found.data && (await remove?.(found.data, lost))
      if (removed && !removed.success) return removed
      lost = undefined
    }
    const answer = await add(one)
    if (answer.success || answer.isStale || isRefusal(answer)) return answer
    lost = one
    const found = await search(one)
    return found.data ? found : answer
  }
}
