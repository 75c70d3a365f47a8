import { globals } from '@/config/globals'
import type { RequestResult } from './types'

/** Records that the server may have, since its answer got lost. */
const unclear = new Set<string>()

/**
 * Adds a record that would falsify a baby's sums if it were there twice: when exactly the same one is saved again after
 * its answer got lost, `list` first tells whether the server has it.
 */
export async function addOnce<T>(
  record: object,
  add: () => Promise<RequestResult>,
  list: () => Promise<RequestResult<{ records?: T[] }>>,
  isIt: (listed: T) => boolean,
): Promise<RequestResult> {
  const key = JSON.stringify([globals.session, record])
  if (unclear.has(key)) {
    const { data, ...answer } = await list()
    if (!answer.success) return answer
    unclear.delete(key)
    if (data?.records?.some(isIt)) return answer
  }
  const answer = await add()
  if (answer.code === 0) unclear.add(key)
  return answer
}
