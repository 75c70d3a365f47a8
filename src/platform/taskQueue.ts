/** Carries out tasks one after another, in the order in which they were handed over; a failed one stops nobody. */
export function taskQueue() {
  let last: Promise<unknown> = Promise.resolve()
  return <T>(task: () => Promise<T>): Promise<T> => {
    const next = last.then(task, task)
    last = next.catch(() => {})
    return next
  }
}
