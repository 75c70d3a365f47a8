import { globals } from '@/config/globals'

/** An answer that comes after its session has ended is a failure, whatever it says. */
export async function inSession<T extends { success: boolean }>(request: Promise<T>): Promise<T> {
  const { session } = globals
  const answer = await request
  if (session === globals.session) return answer
  return { ...answer, code: 0, message: '', success: false, data: {}, isStale: true }
}

const running = new Map<string, Promise<unknown>>()

/**
 * Carries out what concerns the same thing one after the other, in the order in which it was asked for. What still waits
 * when its session ends is never done.
 */
export function inTurn<T extends { success: boolean }>(thing: string, task: () => Promise<T>): Promise<T> {
  const { session } = globals
  const begin = () => (session === globals.session ? task() : Promise.resolve({ success: false } as T))
  const former = running.get(thing)
  const work = former ? former.then(begin) : task()
  const ended = work
    .catch(() => {})
    .then(() => {
      if (running.get(thing) === ended) running.delete(thing)
    })
  running.set(thing, ended)
  return inSession(work)
}
