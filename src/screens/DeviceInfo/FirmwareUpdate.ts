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

/** States of the dialog over the page. */
export const OtaState = { UPDATING: 0, FAIL: 1, SUCCESS: 2 } as const
export type OtaState = (typeof OtaState)[keyof typeof OtaState]

/** Milliseconds between requests to the cloud. */
const POLL_INTERVAL = 3000
const MAX_GUESS = 99
/** Milliseconds in which an appliance that was just lost can be connected again. */
const CONNECT_TIMEOUT = 10_000
const RUNNING = ['QUEUED', 'NOTIFIED', 'IN_PROGRESS']
/** The SDK's error code when the app itself has cancelled the update. */
const CANCELLED = 8363

type Stores = Pick<RootStores, 'deviceData' | 'deviceList' | 'deviceOta'>

/** Looks for newer firmware of one appliance and follows its update. Exists as long as the page. */
export class FirmwareUpdate {
  checking: 'loading' | 'failed' | 'ready' = 'loading'
  /** The update was requested. Over Bluetooth this stays true until it has ended. */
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
  /** Stands for the status request that hasn't been answered yet. */
  #pendingRequest?: object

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

  /** Call when the page mounts, and the returned function when it unmounts. */
  open(language: string) {
    const stop = onUpgradeProgress(this.onProgress)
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
      await this.fetchStatus()
      if (this.#isOpen && this.isUpdating) this.startPolling()
    }
    runInAction(() => {
      this.checking = success ? 'ready' : 'failed'
    })
  }

  private async fetchVersion() {
    if (this.#channel === 'BLE') await this.connect()
    const { data } = await getDeviceInfo({ device: this.#device, type: this.#channel })
    return (this.#type === 'MCU' ? data?.mcuSoftVersion : data?.moduleSoftVersion) ?? ''
  }

  private async readVersion() {
    const version = await this.fetchVersion()
    // An update may have brought a newer version meanwhile.
    runInAction(() => {
      this.current ||= version
    })
  }

  async start() {
    if (this.isStarted) return
    this.isStarted = true
    this.dialog = undefined
    await (this.#channel === 'BLE' ? this.startOverBluetooth() : this.startInCloud())
    runInAction(() => {
      this.isStarted = false
    })
  }

  private async connect() {
    const { deviceList } = this.#stores
    const isReached = () =>
      deviceList.bleCapacityMap.get(getDeviceId(this.#device)) === CapacityState.controllable
    if (isReached()) return
    void deviceList.connectBleDevice(this.#device)
    await when(isReached, { timeout: CONNECT_TIMEOUT }).catch(() => {})
  }

  private async startOverBluetooth() {
    await this.connect()
    if (!(await this.#stores.deviceOta.mayInstall(this.#device)) || !this.#isOpen) return
    const { success, error } = await startUpgrade(this.#device, this.#type)
    if (!this.#isOpen || error === CANCELLED) return
    // The update may have worked although its success wasn't reported.
    const isUnreportedSuccess = success !== true && (await this.fetchVersion()) === this.offered
    if (!this.#isOpen) return
    if (isUnreportedSuccess) this.succeed()
    runInAction(() => {
      this.setUpdating(false)
      this.dialog = success === true || isUnreportedSuccess ? OtaState.SUCCESS : OtaState.FAIL
    })
  }

  private async startInCloud() {
    if (!(await this.#stores.deviceOta.mayInstall(this.#device)) || !this.#isOpen) return
    // A status that was requested before the update began no longer counts.
    this.stopPolling()
    const answer = await confirmOTA({ device: this.#device, pushRecordId: this.#pushRecordId })
    if (!this.#isOpen) return
    if (answer.success) this.setUpdating(true)
    else showRefusal(answer, '更新失败')
    this.startPolling()
  }

  private onProgress({ device, data }: UpgradeEvent) {
    if (device?.id && device.id !== this.#device.id) return
    if (data.event === 'QenOTAEventCheckingDeviceVersion') this.setUpdating(true)
    if (data.event === 'QenOTAEventFinish') this.succeed()
    this.progress = data.percentage
  }

  private startPolling() {
    this.stopPolling()
    this.#poll = setInterval(this.updateProgress, POLL_INTERVAL)
  }

  private stopPolling() {
    clearInterval(this.#poll)
    this.#pendingRequest = undefined
  }

  /** The cloud only tells that an update is running: its progress is a guess. */
  private updateProgress() {
    if (this.isUpdating) this.progress = Math.min(MAX_GUESS, this.progress + 1)
    void this.fetchStatus()
  }

  private async fetchStatus() {
    if (this.#pendingRequest) return
    const request = {}
    this.#pendingRequest = request
    const { success, data } = await getOtaStatus({ device: this.#device, pushRecordId: this.#pushRecordId })
    if (this.#pendingRequest !== request) return
    this.#pendingRequest = undefined
    if (success && data) this.handleStatus(data.status)
  }

  private handleStatus(status: string) {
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
    // The dialog warns of leaving during an update.
    if (this.dialog === OtaState.UPDATING) this.dialog = undefined
  }

  /** Whether the page may close at once; during an update the dialog opens instead. */
  mayLeave() {
    if (this.isUpdating) this.dialog = OtaState.UPDATING
    return !this.isUpdating
  }

  closeDialog() {
    this.dialog = undefined
  }
}
