import type { RequestResult } from '../request/types'
import type { BabyRecord } from '../rest/feeding'

interface BabyChange {
  /** As it was before. */
  baby: BabyRecord
  /** The corrected one, "YYYY-MM-DD"; without it the baby is deleted. */
  birthday?: string
  /** What a corrected baby is called from now on. */
  name?: string
}

/**
 * Keeps something of babies on the phone itself. It looks at that before the servers change the baby, and gives what is
 * to be done once they have.
 */
export type Follower = (change: BabyChange) => Promise<(() => unknown) | undefined>

/** Each is read when a baby changes, not before. */
const followers: (() => Promise<Follower>)[] = [
  () => import('../vaccines/followBaby').then(({ followBaby }) => followBaby),
]

/** Deletes a baby or corrects its birthday by `send`, and lets everything follow that depends on it. */
export async function changeBaby<T>(change: BabyChange, send: () => Promise<RequestResult<T>>) {
  const ready = await Promise.allSettled(followers.map(async (load) => (await load())(change)))
  const answer = await send()
  if (answer.success) {
    for (const one of ready) {
      if (one.status === 'fulfilled') void Promise.resolve(one.value?.()).catch(console.warn)
    }
  }
  return answer
}
