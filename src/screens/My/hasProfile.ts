import { showRefusal, whileLoading } from '@/services/toast'
import type { UserStateStore } from '@/stores/UserStateStore'

/** Loads the profile if it isn't there yet: for work that changes or needs it. False if it can't be loaded. */
export async function hasProfile({ isKnown, getUserInfo }: UserStateStore) {
  if (isKnown) return true
  const answer = await whileLoading(getUserInfo())
  if (!answer.success) showRefusal(answer, 'LOAD_FAILED_PLS_RETRY')
  return answer.success
}
