import { globals } from '@/config/globals'

/** Turns an answer that comes after its session has ended into a failure. */
export async function inSession<T extends { success?: boolean }>(request: Promise<T>): Promise<T> {
  const { session } = globals
  const answer = await request
  if (session === globals.session) return answer
  return { ...answer, code: 0, message: '', success: false, data: {}, isStale: true }
}

interface Turn {
  ended: Promise<unknown>
  isOver: boolean
}
/** The latest change of each `thing`. */
const turns = new Map<string, Turn>()

/**
 * Makes changes of the same thing one after the other, in the order in which they were asked for. What still waits when
 * its session ends is never sent.
 */
export function inTurn<T extends { success?: boolean }>(thing: string, change: () => Promise<T>): Promise<T> {
  const { session } = globals
  const begin = () => (session === globals.session ? change() : Promise.resolve({ success: false } as T))
  const former = turns.get(thing)
  const work = former && !former.isOver ? former.ended.then(begin) : change()
  const end = () => {
    turn.isOver = true
  }
  const turn: Turn = { isOver: false, ended: work.then(end, end) }
  turns.set(thing, turn)
  return inSession(work)
}

/** Loads a thing once its pending changes have ended, and again if another change was begun meanwhile. */
export async function afterTurns<T>(thing: string, ask: () => Promise<T>): Promise<T> {
  const last = turns.get(thing)
  await last?.ended
  const answer = await ask()
  return last === turns.get(thing) ? answer : afterTurns(thing, ask)
}
