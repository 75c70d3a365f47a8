import { reaction } from 'mobx'
import { getTemplateConfig } from '@/config/templateConfig'
import { isIPhone } from '@/platform/phoneSystem'
import { stores } from '@/stores/registry'
import { step } from './steps'

/** What an iPhone's store was paid for, and the servers have yet to hear of, is brought to its end for whoever is logged in. */
export function settleOpenPurchases() {
  if (!isIPhone() || !getTemplateConfig().wallet) return undefined
  const settle = () =>
    step('purchases', async () => {
      const { init } = await import('@/services/wallet/inAppPurchase')
      await init(() => stores.wallet.getBalance())
    })
  return reaction(
    () => stores.loginState.getToken() !== '',
    (isLoggedIn) => void (isLoggedIn && settle()),
    { fireImmediately: true },
  )
}
