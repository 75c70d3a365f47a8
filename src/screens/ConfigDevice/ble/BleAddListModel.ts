import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity } from '@/services/device/types'
import { bindRefusal } from '@/services/onboarding/refusals'
import { type ConfigQueueItem, ConfigState, isAdded, type Refusal } from '@/services/onboarding/types'
import { withFound } from '@/services/onboarding/withFound'
import type { RootStores } from '@/stores/registry'
import { BleBindDeviceQueue } from './BleBindDeviceQueue'

const { Idle, Waiting, Processing, Success, Failure } = ConfigState
const isUnderWay = ({ configState }: ConfigQueueItem) => configState === Waiting || configState === Processing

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

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { list: observableRef }, { autoBind: true })
  }

  /** Follows what the SDK sees. Returns the function that ends it. */
  begin() {
    const { deviceList } = this.#stores
    return reaction(() => [deviceList.sdkBleDevices, deviceList.data], this.sync, { fireImmediately: true })
  }

  /** Whatever was picked has come to its end, and there is something to name. */
  get isDone() {
    return this.list.some(isAdded) && !this.list.some(isUnderWay)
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

  configDevice(row: ConfigQueueItem) {
    const { bleConnectState, connectState } = this.#stores
    this.mark(row, { configState: Waiting, configPercent: 0, reason: undefined })
    this.#queue ??= new BleBindDeviceQueue(this.#stores, {
      onStart: (item) => {
        this.mark(item, { configState: Processing, configPercent: 0 })
        this.startTicker()
      },
      onEnd: (item, result) => {
        const { success, data } = result
        clearInterval(this.#ticker)
        if (success) {
          const { sno, deviceSourceType } = data ?? {}
          this.mark(item, { sno, deviceSourceType, configState: Success, configPercent: 0 })
          connectState.tellSuccess(item)
          bleConnectState.markSuccess(item)
        } else this.fail(item, bindRefusal(result))
      },
    })
    this.#queue.push(row)
  }

  private fail(row: ConfigQueueItem, reason: Refusal) {
    const { bleConnectState, connectState } = this.#stores
    this.mark(row, { configState: Failure, configPercent: 0, reason })
    connectState.tellFailure(row, reason)
    bleConnectState.markFailure(row)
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

  end() {
    clearInterval(this.#ticker)
    this.#queue?.destruction()
    this.#queue = undefined
  }

  /** The phone lacks what this text says: what is under way has failed for that, what waits is free again. */
  hold(missing: string) {
    this.end()
    for (const row of this.list) {
      if (row.configState === Processing) this.fail(row, { text: translate(missing) })
    }
    this.change(({ configState }) => configState === Waiting, { configState: Idle })
  }
}
