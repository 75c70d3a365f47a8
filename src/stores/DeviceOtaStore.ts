import { makeAutoObservable, observableRef, runInAction, when } from 'mobx'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import type { DeviceIdentity, DeviceRecord, SdkResult, TransportName } from '@/services/device/types'
import { checkUpdate, type FirmwareCheckResult, type FirmwareType } from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import type { RootStores } from './registry'

/** Milliseconds that an appliance has to report whether it is at work. */
const STATE_TIMEOUT = 5000

type Stores = Pick<RootStores, 'deviceShare' | 'deviceData'>

/** The firmware update that is available for each device. */
export class DeviceOtaStore {
  /** By MAC. */
  data = new Map<string, FirmwareCheckResult>()

  readonly #stores: Stores

  constructor(stores: Stores) {
    this.#stores = stores
    makeAutoObservable(this, { data: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.data = new Map()
  }

  /**
   * Whether new firmware may be installed now: that would stop an appliance at work, and a toast says so. One that
   * doesn't report its state may need the new firmware for that.
   */
  async mayInstall(device: DeviceIdentity) {
    const isAtWork = () => this.#stores.deviceData.isAtWork(device)
    await when(() => isAtWork() !== undefined, { timeout: STATE_TIMEOUT }).catch(() => {})
    if (!isAtWork()) return true
    Toast.info(translate('UPDATE_AFTER_WORK'))
    return false
  }

  /** Looks for new firmware. With a read-only share the user couldn't install any, so there is no offer. */
  async checkUpdate(device: DeviceRecord, firmwareType: FirmwareType, type: TransportName) {
    const { session } = globals
    const answer: SdkResult<FirmwareCheckResult> = this.#stores.deviceShare.isReadOnly(device)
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
