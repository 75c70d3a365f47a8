import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import { showServerMessage, Toast } from '@/services/toast'

interface Texts {
  done: TextKey
  failed: TextKey
}

/** Sends one change of a baby at a time. The page closes after a success, and stays as it is after a refusal. */
export function useBabySubmit() {
  const leave = useLeave()
  return useTask(async (send: () => Promise<RequestResult>, { done, failed }: Texts) => {
    const answer = await send()
    if (!answer.success) return showServerMessage(answer, failed)
    Toast.success(translate(done))
    leave()
    return true
  })
}
