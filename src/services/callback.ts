export type Callback<T> = (error: Error | null, result?: T) => void

/** The answer also goes to the callback of whoever gives one. */
export function answered<T>(answer: Promise<T>, callback?: Callback<T>) {
  if (typeof callback === 'function') answer.then((result) => callback(null, result), callback)
  return answer
}
