import dayjs from 'dayjs'

/**
 * Takes a value of an answer as what the app needs it to be; nothing when it can't be that. Servers also write numbers
 * as texts and texts of digits as numbers.
 */
export type Read<T> = (value: unknown) => T | undefined
/** What a reader makes of an answer: the type of the record. */
export type ReadAs<R> = R extends Read<infer T> ? T : never

export type Fields = Record<string, any>
type Readers = Record<string, Read<any>>
type Values<R extends Readers> = { [K in keyof R]: ReadAs<R[K]> }
type Flat<T> = { [K in keyof T]: T[K] }

export const text: Read<string> = (value) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined

/** For texts that are of no use when they are empty, such as addresses and serial numbers. */
export const filled: Read<string> = (value) => text(value) || undefined

/** A day or a moment as text; servers also write one in milliseconds. */
export const date: Read<string> = (value) =>
  typeof value === 'number' ? dayjs(value).format('YYYY-MM-DD HH:mm:ss') : filled(value)

/** An id as it came: some records have texts for ids, and "7" is another one than 7. */
export const id: Read<string | number> = (value) => (typeof value === 'number' ? value : filled(value))

export const number: Read<number> = (value) => {
  const given = typeof value === 'string' && value.trim() ? Number(value) : value
  if (typeof given !== 'number' || Number.isNaN(given)) return undefined
  // An id that is too long for a number stays the text that it came as, or it would name something else.
  return Number.isSafeInteger(Math.trunc(given)) ? given : (value as number)
}

/** An id that counts from 1: 0 names nothing. */
export const countedId: Read<number> = (value) => number(value) || undefined

export const flag: Read<boolean> = (value) => {
  if ([true, 1, 'true', '1'].includes(value as never)) return true
  return [false, 0, 'false', '0'].includes(value as never) ? false : undefined
}

/** An object with whatever fields it has. */
export const fields: Read<Fields> = (value) =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? value : undefined

/** The entries that can be read. What is no list has none. */
export const listOf =
  <T>(entry: Read<T>) =>
  (value: unknown): T[] =>
    (Array.isArray(value) ? value : []).map(entry).filter((one) => one !== undefined)

export const or =
  <T, O>(read: Read<T>, otherwise: O) =>
  (value: unknown): T | O =>
    read(value) ?? otherwise

/**
 * An object that can't do without the `needed` fields and may have the `others`; one of these that can't be read is
 * left out. Fields that are named in neither stay as they came.
 */
export function record<N extends Readers, O extends Readers = Record<never, never>>(
  needed: N,
  others?: O,
): Read<Flat<Values<N> & Partial<Values<O>>>> {
  const readers = Object.entries({ ...others, ...needed })
  return (value) => {
    const given = fields(value)
    if (!given) return undefined
    const read = { ...given }
    for (const [name, reader] of readers) {
      const isNeeded = name in needed
      read[name] = isNeeded || given[name] != null ? reader(given[name]) : undefined
      if (read[name] !== undefined) continue
      if (isNeeded) return undefined
      delete read[name]
    }
    return read as Flat<Values<N> & Partial<Values<O>>>
  }
}

/** What becomes of an answer whose data are to be read so; data that can't be make it a failure. */
export const reading =
  <T>(read: Read<T>) =>
  <A extends { success: boolean; data?: unknown }>(answer: A): A & { data?: T } => {
    if (!answer.success) return answer as A & { data?: T }
    const data = read(answer.data)
    return data === undefined ? { ...answer, code: 1, success: false, data: {} as T } : { ...answer, data }
  }

/** The same for a list. Entries that can't be read are left out, and no data is an empty list. */
export const listing = <T>(entry: Read<T>) =>
  reading<T[]>((value) => (Array.isArray(value ?? []) ? listOf(entry)(value) : undefined))
