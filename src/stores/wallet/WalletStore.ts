import { makeAutoObservable, runInAction } from 'mobx'
import * as api from '@/services/rest/wallet'

/** The user's coins, which pay for text messages and phone calls. */
export class WalletStore {
  balance = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.balance = 0
  }

  /** Nothing when it can't be had. */
  async getBalance() {
    const { success, data } = await api.getBalance()
    if (!success || !data) return undefined
    runInAction(() => {
      this.balance = data.quenmarCoin
    })
    return data.quenmarCoin
  }
}
