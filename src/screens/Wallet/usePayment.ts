import { useEffect } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import { translate } from '@/config/i18n/translate'
import { Toast } from '@/services/toast'
import type { PayResult } from '@/services/wallet/payment'

/** Makes one payment at a time and shows its outcome. `done` runs after a successful one. */
export function usePayment<A extends unknown[]>(
  start: (...given: A) => Promise<PayResult>,
  done?: () => unknown,
) {
  const isGone = useUnmountedRef()
  useEffect(() => () => Toast.hideLoading(), [])
  return useTask(async (...given: A) => {
    Toast.loading(translate('BUYING'))
    const { isSuccess, isExist, isOpen } = await start(...given)
    // The page was left: its messages would disturb on another one.
    if (isGone.current) return
    Toast.hideLoading()
    // An order that may be paid isn't called failed, or people would pay twice.
    if (!isSuccess) return Toast.info(translate(isOpen ? 'PAYING' : 'PAY_FAILED_PLEASE_RETRY'))
    if (isExist) Toast.success(translate('HAS_PAID'))
    return done?.()
  })
}
