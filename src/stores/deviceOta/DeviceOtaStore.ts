/*
 * Asks for a device's firmware offer and keeps the last usable answer per MAC, dropping answers to
 * requests begun before an account reset.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { DeviceRecord, TransportName } from '@/services/device/types'
import { checkUpdate, type FirmwareOffer, type FirmwareType } from '@/services/sdk/deviceManager'

/** The latest answer on every device's firmware. */
export class DeviceOtaStore {
  /** By MAC. */
  data = new Map<string, FirmwareOffer>()
  private account = 0

  constructor() {
    makeAutoObservable<this, 'account'>(this, { data: observableRef, account: false }, { autoBind: true })
  }

  resetAccount() {
    this.account += 1
    this.data = new Map()
  }

  async checkUpdate(device: DeviceRecord, firmwareType: FirmwareType, type: TransportName) {
    const { account } = this
    const answer = await checkUpdate(device, firmwareType, type)
    if (account === this.account) {
      runInAction(() => {
        // A new map is assigned because observers of `data` only notice a new reference; an answer
        // without data is stored as an empty offer.
        this.data = new Map(this.data).set(device.mac, answer.data ?? {})
      })
    }
    return answer
  }
}
