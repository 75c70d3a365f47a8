import { globals } from '@/config/globals'

/** An answer that comes after its session has ended is a failure, whatever it says. */
export async function inSession<T extends { success: boolean }>(request: Promise<T>): Promise<T> {
  const { session } = globals
  const answer = await request
  if (session === globals.session) return answer
  return { ...answer, code: 0, message: '', success: false, data: {}, isStale: true }
}
