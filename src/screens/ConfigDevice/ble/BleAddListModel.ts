import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity } from '@/services/device/types'
import type { RouteName } from '@/services/navigation'
import { BleConfigModel } from '@/services/onboarding/modes'
import { bindRefusal } from '@/services/onboarding/refusals'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { withFound } from '@/services/onboarding/withFound'
import { getItemForPk } from '@/services/products/ProductLookups'
import type { RootStores } from '@/stores/registry'
import { namingEntryOf } from '../batch/namingEntry'
import { BleBindDeviceQueue } from './BleBindDeviceQueue'

type Go = (route: RouteName, params: object) => void

const { Idle, Waiting, Processing, Success, Failure } = ConfigState

/** Seconds that the ring of a row stands for, and where it begins. */
const RING = 60
const FIRST = 10

/** The new appliances without Wi-Fi near the phone, and how far each one is on its way into the home. */
export class BleAddListModel {
  /** Only replaced as a whole. */
  list: ConfigQueueItem[] = []

  readonly #stores: RootStores
  #queue: BleBindDeviceQueue | undefined
  #ticker: ReturnType<typeof setInterval> | undefined
  /** Why the last one failed, where that is known. */
  #reason: string | undefined

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { list: observableRef }, { autoBind: true })
  }

  /** Follows what the SDK sees. Returns the function that ends it. */
  begin() {
    const { deviceList } = this.#stores
    return reaction(() => [deviceList.sdkBleDevices, deviceList.data], this.sync, { fireImmediately: true })
  }

  get hasFinish() {
    return this.list.some(({ configState }) => configState === Success)
  }

  private sync() {
    const { deviceList, language } = this.#stores
    const isNew = (device: DeviceIdentity) => !deviceList.data.some((entry) => isSameDevice(entry, device))
    this.list = withFound(this.list, deviceList.sdkBleDevices.filter(isNew), deviceList.data, language.key)
  }

  private change(isMeant: (row: ConfigQueueItem) => boolean, fields: Partial<ConfigQueueItem>) {
    this.list = this.list.map((row) => (isMeant(row) ? { ...row, ...fields } : row))
  }

  private mark(device: DeviceIdentity, fields: Partial<ConfigQueueItem>) {
    this.change((row) => isSameDevice(row, device), fields)
  }

  // The way into the home

  /** `onEnd` hears from the page that shows how far it is. */
  configDevice(row: ConfigQueueItem, onEnd: (outcome: { go: Go }) => void) {
    const { bleConnectState } = this.#stores
    bleConnectState.start(row, { onSuccess: onEnd, onFailure: onEnd })
    this.mark(row, { configState: Waiting, configPercent: 0 })
    this.#queue ??= new BleBindDeviceQueue(this.#stores, {
      onStart: (item) => {
        this.mark(item, { configState: Processing, configPercent: 0 })
        this.startTicker()
      },
      onEnd: (item, result) => {
        const { success, data } = result
        clearInterval(this.#ticker)
        this.#reason = bindRefusal(result)
        if (success) bleConnectState.markSuccess(item)
        else bleConnectState.markFailure(item)
        const { sno, deviceSourceType } = data ?? {}
        this.mark(item, {
          ...(success && { sno, deviceSourceType }),
          configState: success ? Success : Failure,
          configPercent: 0,
        })
      },
    })
    this.#queue.push(row)
  }

  /** What is being bound already can't be taken back. */
  cancelDevice(row: ConfigQueueItem) {
    if (this.#queue?.cancel(row.mac)) this.mark(row, { configState: Idle, configPercent: 0 })
  }

  private startTicker() {
    clearInterval(this.#ticker)
    let value = FIRST
    this.#ticker = setInterval(() => {
      this.change(({ configState }) => configState === Processing, {
        configPercent: Math.min(1, value / RING),
      })
      value += 2
    }, 1000)
  }

  private stop() {
    clearInterval(this.#ticker)
    this.#queue?.destruction()
    this.#queue = undefined
  }

  /** Bluetooth has gone, or the person: what is under way has failed, what waits is free again. */
  endConfig() {
    if (!this.#queue) return
    this.stop()
    this.#reason = undefined
    this.#stores.bleConnectState.markFailure()
    this.change(({ configState }) => configState === Processing, { configState: Failure })
    this.change(({ configState }) => configState === Waiting, { configState: Idle })
  }

  /** Everything may be tried again. */
  resetStatus() {
    this.stop()
    this.change(() => true, { configState: Idle, configPercent: 0 })
    this.sync()
  }

  // The end

  /** Leads on to names for what was added, or to the reason why nothing was. */
  finish(go: Go, failParams: object) {
    if (!this.list.length) return
    const { sdkBleDevices } = this.#stores.deviceList
    const devices = this.list.flatMap((row) => {
      const seen = sdkBleDevices.find((device) => isSameDevice(device, row))
      if (row.configState !== Success || !seen) return []
      return [{ ...namingEntryOf(row, seen), isSubscribed: seen.isSubscribed }]
    })
    if (devices.length) return go('DeviceNaming', { devices })
    const product = getItemForPk(this.list[0].productKey)
    if (!product) return
    const configModel = new BleConfigModel({ productConfig: { ...product, moduleType: [4], gid: '' } })
    go('ConfigDeviceFail', { configModel, key: 'BT_ADD', reason: this.#reason, ...failParams })
  }
}
