import { useEffect } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import { translate } from '@/config/i18n/translate'
import { navigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import type { PayResult } from '@/services/wallet/payment'
import { useStores } from '@/stores/context'

/** Makes one payment at a time and shows its outcome. `done` runs after a successful one. */
export function usePayment<A extends unknown[]>(
  start: (...given: A) => Promise<PayResult>,
  done?: () => unknown,
) {
  const { appState } = useStores()
  const isGone = useUnmountedRef()
  const offerFeedback = async () => {
    const question = { title: translate('PAYING'), text: translate('HAVE_QUESTION_WITH_ORDER') }
    if (await appState.ask({ ...question, yes: translate('FEED_BACK') })) navigation.navigate('Feedback')
  }
  useEffect(() => () => Toast.hideLoading(), [])
  return useTask(async (...given: A) => {
    Toast.loading(translate('BUYING'))
    const { isSuccess, isExist, isOpen, isRefused } = await start(...given)
    // The page was left: its messages would disturb on another one.
    if (isGone.current) return
    Toast.hideLoading()
    if (isRefused) return offerFeedback()
    if (!isSuccess) return Toast.info(translate(isOpen ? 'PAYING' : 'PAY_FAILED_PLEASE_RETRY'))
    if (isExist) Toast.success(translate('HAS_PAID'))
    return done?.()
  })
}
