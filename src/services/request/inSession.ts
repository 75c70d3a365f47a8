import { globals } from '@/config/globals'
import { inOrder } from '@/platform/inOrder'

/** An answer that comes after its session has ended is a failure, whatever it says. */
export async function inSession<T extends { success: boolean }>(request: Promise<T>): Promise<T> {
  const { session } = globals
  const answer = await request
  if (session === globals.session) return answer
  return { ...answer, code: 0, message: '', success: false, data: {}, isStale: true }
}

/** Requests one after the other. Those that still wait when their session ends are never sent. */
export function requestsInOrder() {
  const next = inOrder()
  return <T extends { success: boolean }>(request: () => Promise<T>) => {
    const { session } = globals
    return inSession(
      next(() => (session === globals.session ? request() : Promise.resolve({ success: false } as T))),
    )
  }
}
