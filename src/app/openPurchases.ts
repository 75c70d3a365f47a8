import { reaction } from 'mobx'
import { isLoggedIn } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { isIPhone } from '@/platform/phoneSystem'
import { stores } from '@/stores/registry'
import { step } from './steps'

/** Completes App Store purchases that were paid for but never reported to the servers, at start-up and each log-in. */
export function settleOpenPurchases() {
  if (!isIPhone() || !getTemplateConfig().wallet) return undefined
  const settle = () =>
    step('purchases', async () => {
      const { init } = await import('@/services/wallet/inAppPurchase')
      await init(() => stores.wallet.getBalance())
    })
  return reaction(isLoggedIn, (loggedIn) => void (loggedIn && settle()), { fireImmediately: true })
}
