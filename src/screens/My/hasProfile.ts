import { showRefusal, whileLoading } from '@/services/toast'
import type { UserStateStore } from '@/stores/UserStateStore'

/** Whatever changes the profile, or goes by it, waits until the server has told it; false when it doesn't. */
export async function hasProfile({ isKnown, getUserInfo }: UserStateStore) {
  if (isKnown) return true
  const answer = await whileLoading(getUserInfo())
  if (!answer.success) showRefusal(answer, 'LOAD_FAILED_PLS_RETRY')
  return answer.success
}
