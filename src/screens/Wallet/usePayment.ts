import { useEffect } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import { translate } from '@/config/i18n/translate'
import { Toast } from '@/services/toast'
import type { PayResult } from '@/services/wallet/paying'
import { useStores } from '@/stores/context'

/** One payment at a time, and what a page says to it. `done` follows a payment that went through. */
export function usePayment<A extends unknown[]>(
  start: (...given: A) => Promise<PayResult>,
  done: () => unknown,
) {
  const { wallet } = useStores()
  const isGone = useUnmountedRef()
  useEffect(() => () => Toast.hideLoading(), [])
  return useTask(async (...given: A) => {
    Toast.loading(translate('BUYING'))
    const { isSuccess, isExist } = await start(...given)
    if (isSuccess) void wallet.getBalance()
    // Who has left the page is busy with something else.
    if (isGone.current) return
    Toast.hideLoading()
    if (!isSuccess) return Toast.info(translate('PAY_FAILED_PLEASE_RETRY'))
    if (isExist) Toast.success(translate('HAS_PAID'))
    return done()
  })
}
