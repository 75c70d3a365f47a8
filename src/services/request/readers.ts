import dayjs from 'dayjs'

/**
 * Converts a value of a server's answer to the type that the app needs; undefined if that is impossible. Servers also
 * send numbers as strings, and strings of digits as numbers.
 */
export type Read<T> = (value: unknown) => T | undefined
/** The type of the values that a reader returns. */
export type ReadAs<R> = R extends Read<infer T> ? T : never

export type Fields = Record<string, any>
type Readers = Record<string, Read<any>>
type Values<R extends Readers> = { [K in keyof R]: ReadAs<R[K]> }
type Flat<T> = { [K in keyof T]: T[K] }

export const text: Read<string> = (value) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined

/** A text that must not be empty, such as an address or a serial number. */
export const filled: Read<string> = (value) => text(value) || undefined

/** A day or time as text; servers also send it as milliseconds since 1970. */
export const date: Read<string> = (value) =>
  typeof value === 'number' ? dayjs(value).format('YYYY-MM-DD HH:mm:ss') : filled(value)

/** An id in the type in which it came: some records have strings as ids, and the server tells "7" from 7. */
export const id: Read<string | number> = (value) => (typeof value === 'number' ? value : filled(value))

export const number: Read<number> = (value) => {
  const given = typeof value === 'string' && value.trim() ? Number(value) : value
  if (typeof given !== 'number' || Number.isNaN(given)) return undefined
  // An id that is too long for a number stays the text that it came as, or it would name something else.
  return Number.isSafeInteger(Math.trunc(given)) ? given : (value as number)
}

/** An id that counts from 1; 0 means that there is none. */
export const countedId: Read<number> = (value) => number(value) || undefined

export const flag: Read<boolean> = (value) => {
  if ([true, 1, 'true', '1'].includes(value as never)) return true
  return [false, 0, 'false', '0'].includes(value as never) ? false : undefined
}

/** An object with whatever fields it has. */
export const fields: Read<Fields> = (value) =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? value : undefined

/** Parses a JSON text into an object; an empty one for any other text. */
export function fieldsIn(json: unknown): Fields {
  try {
    return fields(JSON.parse(String(json))) ?? {}
  } catch {
    return {}
  }
}

/** The readable entries of an array; an empty array for anything else. */
export const listOf =
  <T>(entry: Read<T>) =>
  (value: unknown): T[] =>
    (Array.isArray(value) ? value : []).map(entry).filter((one) => one !== undefined)

export const or =
  <T, O>(read: Read<T>, otherwise: O) =>
  (value: unknown): T | O =>
    read(value) ?? otherwise

/** Settings that the server has only once somebody has made one: before that it sends null, read as an empty object. */
export const orNone =
  <T extends object>(read: Read<T>): Read<Partial<T>> =>
  (value) =>
    value == null ? {} : read(value)

/**
 * An object; undefined unless all `needed` fields can be read. Those of the `others` that can't be read are left out,
 * and fields that are named in neither stay as they came.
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

/** Converts the `data` of an answer; if that is impossible, the answer becomes a failure. */
export const readData =
  <T>(read: Read<T>) =>
  <A extends { success: boolean; data?: unknown }>(answer: A): A & { data?: T } => {
    if (!answer.success) return answer as A & { data?: T }
    const data = read(answer.data)
    return data === undefined ? { ...answer, code: 1, success: false, data: {} as T } : { ...answer, data }
  }

/** As `readData`, for a list. Entries that can't be read are left out, and missing data is an empty list. */
export const readList = <T>(entry: Read<T>) =>
  readData<T[]>((value) => (Array.isArray(value ?? []) ? listOf(entry)(value) : undefined))
