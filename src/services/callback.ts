export type Callback<T> = (error: Error | null, result?: T) => void

/** Returns `answer` as it is, and also hands its result to `callback`, if there is one. */
export function withCallback<T>(answer: Promise<T>, callback?: Callback<T>) {
  if (typeof callback === 'function') answer.then((result) => callback(null, result), callback)
  return answer
}
