import { isObservable, toJS } from 'mobx'

/** A copy for panels, without MobX: they may change it, and the stores keep theirs. Functions in it stay. */
export function plainCopy<T>(value: T): T {
  if (value === null || typeof value !== 'object') return value
  const plain = isObservable(value) ? toJS(value) : value
  if (Array.isArray(plain)) return plain.map(plainCopy) as T
  if ('$$typeof' in plain) return plain
  return Object.fromEntries(Object.entries(plain).map(([key, entry]) => [key, plainCopy(entry)])) as T
}
