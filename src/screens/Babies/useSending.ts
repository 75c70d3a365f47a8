import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import { showRefusal, Toast } from '@/services/toast'

interface Texts {
  done: string
  failed: string
}

/** Sends one change of a baby at a time. The page closes after a success, and stays as it is after a refusal. */
export function useSending() {
  const leave = useLeave()
  return useTask(async (send: () => Promise<RequestResult>, { done, failed }: Texts) => {
    const answer = await send()
    if (!answer.success) return showRefusal(answer, answer.message || failed)
    Toast.success(translate(done))
    leave()
    return true
  })
}
