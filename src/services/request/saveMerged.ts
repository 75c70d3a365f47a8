import { inTurn } from './inSession'
import type { RequestResult } from './types'

type Fields = Record<string, any>

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
const isSet = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.every((entry) => typeof entry !== 'object')

/**
 * A three-way merge: the changes from `was` to `is`, applied to `now`. In a list of ids or names, each entry that was
 * added or taken out is a change of its own.
 */
export function mergeChanges<T extends object>(was: Partial<T>, is: Partial<T>, now: Partial<T>): T {
  const [before, current]: Fields[] = [was, now]
  const merged = Object.entries(is).map(([name, value]) => {
    const [old, other] = [before[name], current[name]]
    if (other === undefined) return [name, value]
    if (isSame(old, value)) return [name, other]
    if (!isSet(value) || !isSet(other) || !isSet(old)) return [name, value]
    const kept = other.filter((entry) => value.includes(entry) || !old.includes(entry))
    return [name, [...new Set([...kept, ...value.filter((entry) => !old.includes(entry))])]]
  })
  return Object.fromEntries(merged) as T
}

/** Answers with what `read` returns for the first entry of a list that it accepts; a failure when there is none. */
export async function entryOf<E, T>(
  list: Promise<RequestResult<E[]>>,
  read: (entry: E) => T | false,
): Promise<RequestResult<T>> {
  const { data, ...answer } = await list
  if (!answer.success) return answer
  const found = data?.map(read).find(Boolean)
  return found ? { ...answer, data: found } : { ...answer, success: false, code: 1 }
}

interface Edit<T> {
  /** The record as the page loaded it, and as it is to be saved, both with only the fields that the page can change. */
  was?: Partial<T>
  is: Partial<T>
  /** Asks for the record as it stands now, with the fields that the server takes. `entryOf` finds it in a list. */
  load: () => Promise<RequestResult<Partial<T>>>
  /** `record` has the merged fields of `is`, `now` the whole record as the server had it. */
  save: (record: T, now: Partial<T>) => Promise<RequestResult>
}

/**
 * Saves changes of a record that the server takes together with fields that the page doesn't show: an old copy of these
 * would undo what others have changed meanwhile. Returns the merged record. `thing` names it, such as "room 7".
 */
export const saveMerged = <T extends object>(thing: string, { was = {}, is, load, save }: Edit<T>) =>
  inTurn<RequestResult<T>>(thing, async () => {
    const { data: now = {}, ...loaded } = await load()
    if (!loaded.success) return loaded
    const changed = mergeChanges(was, is, now)
    const answer = await save(changed, now)
    return answer.success ? { ...answer, data: { ...now, ...changed } } : answer
  })
