import { makeAutoObservable, runInAction, when } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { CapacityState } from '@/services/device/capacity'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord, TransportName } from '@/services/device/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { confirmOTA, getOtaStatus } from '@/services/rest/device'
import {
  cancelUpgrade,
  type FirmwareType,
  getDeviceInfo,
  onUpgradeProgress,
  startUpgrade,
  type UpgradeEvent,
} from '@/services/sdk/deviceManager'
import { showRefusal, Toast } from '@/services/toast'
import type { RootStores } from '@/stores/registry'

/** What the dialog over the page tells. */
export const OtaState = { UPDATING: 0, FAIL: 1, SUCCESS: 2 } as const
export type OtaState = (typeof OtaState)[keyof typeof OtaState]

/** How often the cloud is asked. */
const STEP = 3000
const LAST_GUESS = 99
/** An appliance that was just lost needs a moment to be found again. */
const REACHING = 10_000
const RUNNING = ['QUEUED', 'NOTIFIED', 'IN_PROGRESS']
/** The phone itself has ended it. */
const CANCELLED = 8363

type Stores = Pick<RootStores, 'deviceData' | 'deviceList' | 'deviceOta'>

/** The firmware of one device, from the look for a newer one to the end of its update. Lives as long as its page. */
export class FirmwareUpdate {
  checking: 'loading' | 'failed' | 'ready' = 'loading'
  /** Asked to begin; over Bluetooth until it has ended. */
  isStarted = false
  isUpdating = false
  dialog: OtaState | undefined = undefined
  progress = 0
  offered = ''
  current = ''
  notes = ''

  readonly #device: DeviceRecord
  readonly #type: FirmwareType
  readonly #channel: TransportName
  readonly #stores: Stores
  #pushRecordId = ''
  #isOpen = true
  #poll?: ReturnType<typeof setInterval>
  /** The question for the state that is on its way. */
  #question?: object

  constructor(device: DeviceRecord, type: FirmwareType, stores: Stores) {
    this.#device = { ...device, id: stores.deviceList.getSdkId(device) }
    this.#type = type
    this.#stores = stores
    this.#channel = isBLE(getItemForPk(device.productKey)) ? 'BLE' : 'MQTT'
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isAtWork() {
    return this.#stores.deviceData.isAtWork(this.#device) === true
  }

  get isOffered() {
    return !!this.offered && this.offered !== this.current
  }

  /** Returns what ends it. */
  open(language: string) {
    const stop = onUpgradeProgress(this.hear)
    void this.check(language)
    void this.readVersion()
    return () => {
      this.#isOpen = false
      stop()
      this.stopPolling()
      void cancelUpgrade(this.#device, this.#type)
    }
  }

  async check(language: string) {
    this.checking = 'loading'
    const { success, data } = await this.#stores.deviceOta.checkUpdate(
      this.#device,
      this.#type,
      this.#channel,
    )
    if (!this.#isOpen) return
    runInAction(() => {
      this.#pushRecordId = data?.pushRecordId ?? ''
      this.offered = data?.downloadUrl ? (data.softVersion ?? '') : ''
      this.notes = data?.otaFirmwareInfos?.find(({ lang }) => lang === language)?.content ?? ''
    })
    if (data?.downloadUrl && this.#channel === 'MQTT') {
      await this.askCloud()
      if (this.#isOpen && this.isUpdating) this.startPolling()
    }
    runInAction(() => {
      this.checking = success ? 'ready' : 'failed'
    })
  }

  private async askVersion() {
    if (this.#channel === 'BLE') await this.reach()
    const { data } = await getDeviceInfo({ device: this.#device, type: this.#channel })
    return (this.#type === 'MCU' ? data?.mcuSoftVersion : data?.moduleSoftVersion) ?? ''
  }

  private async readVersion() {
    const version = await this.askVersion()
    // What an update has brought meanwhile is newer.
    runInAction(() => {
      this.current ||= version
    })
  }

  async start() {
    if (this.isStarted) return
    this.isStarted = true
    this.dialog = undefined
    await (this.#channel === 'BLE' ? this.startHere() : this.startInCloud())
    runInAction(() => {
      this.isStarted = false
    })
  }

  private async reach() {
    const { deviceList } = this.#stores
    const isReached = () =>
      deviceList.bleCapacityMap.get(getDeviceId(this.#device)) === CapacityState.controllable
    if (isReached()) return
    void deviceList.connectBleDevice(this.#device)
    await when(isReached, { timeout: REACHING }).catch(() => {})
  }

  private async startHere() {
    await this.reach()
    if (!(await this.#stores.deviceOta.mayInstall(this.#device)) || !this.#isOpen) return
    const { success, error } = await startUpgrade(this.#device, this.#type)
    if (!this.#isOpen || error === CANCELLED) return
    // Its end may have come without the phone hearing of it.
    const isMissed = success !== true && (await this.askVersion()) === this.offered
    if (!this.#isOpen) return
    if (isMissed) this.succeed()
    runInAction(() => {
      this.setUpdating(false)
      this.dialog = success === true || isMissed ? OtaState.SUCCESS : OtaState.FAIL
    })
  }

  private async startInCloud() {
    if (!(await this.#stores.deviceOta.mayInstall(this.#device)) || !this.#isOpen) return
    // What is still being told is about the time before.
    this.stopPolling()
    const answer = await confirmOTA({ device: this.#device, pushRecordId: this.#pushRecordId })
    if (!this.#isOpen) return
    if (answer.success) this.setUpdating(true)
    else showRefusal(answer, '更新失败')
    this.startPolling()
  }

  private hear({ device, data }: UpgradeEvent) {
    if (device?.id && device.id !== this.#device.id) return
    if (data.event === 'QenOTAEventCheckingDeviceVersion') this.setUpdating(true)
    if (data.event === 'QenOTAEventFinish') this.succeed()
    this.progress = data.percentage
  }

  private startPolling() {
    this.stopPolling()
    this.#poll = setInterval(this.follow, STEP)
  }

  private stopPolling() {
    clearInterval(this.#poll)
    this.#question = undefined
  }

  /** The cloud tells only that an update runs: how far it is, is guessed. */
  private follow() {
    if (this.isUpdating) this.progress = Math.min(LAST_GUESS, this.progress + 1)
    void this.askCloud()
  }

  private async askCloud() {
    if (this.#question) return
    const question = {}
    this.#question = question
    const { success, data } = await getOtaStatus({ device: this.#device, pushRecordId: this.#pushRecordId })
    if (this.#question !== question) return
    this.#question = undefined
    if (success && data) this.take(data.status)
  }

  private take(status: string) {
    if (RUNNING.includes(status)) this.setUpdating(true)
    if (status === 'SUCCEEDED') {
      this.stopPolling()
      this.succeed()
    }
    if (status === 'FAILED') {
      if (this.isUpdating) Toast.error(translate('更新失败'))
      this.setUpdating(false)
    }
  }

  private succeed() {
    this.setUpdating(false)
    this.current = this.offered || this.current
    Toast.success(translate('OTA_SUCCESS'))
    void this.#stores.deviceOta.checkUpdate(this.#device, this.#type, this.#channel)
  }

  private setUpdating(isUpdating: boolean) {
    if (isUpdating === this.isUpdating) return
    this.isUpdating = isUpdating
    this.progress = 0
    // There is nothing left to stop.
    if (this.dialog === OtaState.UPDATING) this.dialog = undefined
  }

  /** Whether the page may be left at once; otherwise it is asked first. */
  mayLeave() {
    if (this.isUpdating) this.dialog = OtaState.UPDATING
    return !this.isUpdating
  }

  closeDialog() {
    this.dialog = undefined
  }
}
