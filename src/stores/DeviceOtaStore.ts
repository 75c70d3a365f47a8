import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import type { DeviceRecord, SdkResult, TransportName } from '@/services/device/types'
import { checkUpdate, type FirmwareOffer, type FirmwareType } from '@/services/sdk/deviceManager'
import type { RootStores } from './registry'

/** The latest answer on every device's firmware. */
export class DeviceOtaStore {
  /** By MAC. */
  data = new Map<string, FirmwareOffer>()

  readonly #stores: Pick<RootStores, 'deviceShare'>

  constructor(stores: Pick<RootStores, 'deviceShare'>) {
    this.#stores = stores
    makeAutoObservable(this, { data: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.data = new Map()
  }

  /** Whoever may only look at a device couldn't install anything: there is no offer for them. */
  async checkUpdate(device: DeviceRecord, firmwareType: FirmwareType, type: TransportName) {
    const { session } = globals
    const answer: SdkResult<FirmwareOffer> = this.#stores.deviceShare.isReadOnly(device)
      ? { success: true }
      : await checkUpdate(device, firmwareType, type)
    if (session === globals.session) {
      runInAction(() => {
        this.data = new Map(this.data).set(device.mac, answer.data ?? {})
      })
    }
    return answer
  }
}
