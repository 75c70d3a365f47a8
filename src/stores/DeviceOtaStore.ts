import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import type { DeviceRecord, TransportName } from '@/services/device/types'
import { checkUpdate, type FirmwareOffer, type FirmwareType } from '@/services/sdk/deviceManager'

/** The latest answer on every device's firmware. */
export class DeviceOtaStore {
  /** By MAC. */
  data = new Map<string, FirmwareOffer>()

  constructor() {
    makeAutoObservable(this, { data: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.data = new Map()
  }

  async checkUpdate(device: DeviceRecord, firmwareType: FirmwareType, type: TransportName) {
    const { session } = globals
    const answer = await checkUpdate(device, firmwareType, type)
    if (session === globals.session) {
      runInAction(() => {
        this.data = new Map(this.data).set(device.mac, answer.data ?? {})
      })
    }
    return answer
  }
}
