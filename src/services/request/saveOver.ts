import { inTurn } from './sendOnce'
import type { RequestResult } from './types'

type Fields = Record<string, any>

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
const isSet = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.every((entry) => typeof entry !== 'object')

/** What `is` makes of `was`, made of `now`. Of a list of ids or names, what was added and what was taken out counts. */
export function laidOver<T extends object>(was: Partial<T>, is: T, now: Partial<T>): T {
  const [before, current]: Fields[] = [was, now]
  const merged = Object.entries(is).map(([name, value]) => {
    const [old, other] = [before[name], current[name]]
    if (other === undefined) return [name, value]
    if (isSame(old, value)) return [name, other]
    if (!isSet(value) || !isSet(other) || !isSet(old)) return [name, value]
    const kept = other.filter((entry) => value.includes(entry) || !old.includes(entry))
    return [name, [...kept, ...value.filter((entry) => !old.includes(entry) && !kept.includes(entry))]]
  })
  return Object.fromEntries(merged)
}

interface Edit<T> {
  /** The record as the page opened it, and as it should be: both with the fields that the server takes. */
  was: Partial<T>
  is: T
  /** Asks for the record as it stands now; without one, `is` is saved as it is. */
  load: () => Promise<RequestResult<Partial<T> | undefined>>
  save: (record: T) => Promise<RequestResult>
}

/**
 * Saves a record that the server takes as a whole, and that others may have changed since a page opened it: what this
 * page has changed is laid over the record as it stands now. `thing` names the record, such as "baby 7".
 */
export const saveOver = <T extends object>(thing: string, { was, is, load, save }: Edit<T>) =>
  inTurn<RequestResult>(thing, async () => {
    const { data: now, ...answer } = await load()
    return answer.success ? save(now ? laidOver(was, is, now) : is) : answer
  })
