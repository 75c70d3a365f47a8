import { makeAutoObservable, observableRef } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import {
  type ConfigQueueItem,
  ConfigState,
  isAdded,
  type Refusal,
  type WifiCredentials,
} from '@/services/onboarding/types'
import { withFound } from '@/services/onboarding/withFound'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import type { RootStores } from '../registry'
import { ConfigRun } from './ConfigRun'

type Timer = ReturnType<typeof setTimeout>

const BETWEEN_RUNS = 500
/** Pages that show what was added meanwhile. */
const ADDING = ['DiscoverDevices', 'DiscoverDevice', 'BleAdd', 'DeviceNaming', 'CheckRoom']

const isBleOnly = ({ productKey }: DeviceIdentity) => isBLE(getItemForPk(productKey))
const isNew = (device: DeviceRecord) =>
  isBleOnly(device) ? !device.isBind : device.bleCapability?.profile?.configured !== true

/** The new appliances near the phone. Those that are picked come into the home one after the other. */
export class ConnectStateStore {
  /** Only replaced as a whole, and only when something has changed. */
  deviceList: ConfigQueueItem[] = []
  /** The latest one; when it is over it stays for the pages that tell how far it came and why it failed. */
  run: ConfigRun | undefined = undefined
  /** Nothing can be added while Bluetooth is off; what was picked waits. */
  isHeld = false

  readonly #stores: RootStores
  /** A try may have brought these into the Wi-Fi, but not into the home: they stay in the list for the next try. */
  readonly #halfway = new Set<string>()
  #startTimer: Timer | undefined = undefined

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(
      this,
      { isBusy: false, deviceList: observableRef, run: observableRef, isHeld: false },
      { autoBind: true },
    )
  }

  /** What waits goes first, or it would be bound into the next account's home. */
  resetAccount() {
    this.deviceList = []
    this.endConfig()
    this.run = undefined
    this.#halfway.clear()
  }

  // The list

  get waitList() {
    return this.deviceList.filter(({ configState }) => configState === ConfigState.Waiting)
  }

  /** Takes over what the SDK sees over Bluetooth. Whatever was picked stays, also when a scan misses it. */
  syncSdkDevices(sdkDevices: readonly DeviceRecord[]) {
    const isMissing = (device: DeviceRecord) =>
      isNew(device) || (!device.isBind && this.#halfway.has(getDeviceId(device)))
    const { deviceList, language } = this.#stores
    this.deviceList = withFound(this.deviceList, sdkDevices.filter(isMissing), deviceList.data, language.key)
  }

  setDeviceList(list: ConfigQueueItem[]) {
    this.deviceList = list
  }

  /** These have their names and rooms. */
  removePlaced(devices: DeviceIdentity[]) {
    this.change(
      (item) => isAdded(item) && devices.some((device) => isSameDevice(item, device)),
      () => undefined,
    )
  }

  removeFinishedDevices() {
    this.change(
      (item) => isAdded(item) || item.configState === ConfigState.Failure,
      () => undefined,
    )
  }

  /** It comes into the home as soon as it is its turn, with this network; one without Wi-Fi needs none. */
  markDeviceWaiting(device: DeviceIdentity, network?: WifiCredentials) {
    this.mark([device], { configState: ConfigState.Waiting, configPercent: 0, network, reason: undefined })
    this.startNextConfigIfNeeded()
  }

  markDeviceIdle(device: DeviceIdentity) {
    this.mark([device], { configState: ConfigState.Idle })
  }

  markWaitingDevicesIdle() {
    this.mark(this.waitList, { configState: ConfigState.Idle })
  }

  markDevicesProcessing(devices: DeviceIdentity[]) {
    this.mark(devices, { configState: ConfigState.Processing, configPercent: 0 })
  }

  markDeviceFailure(device: DeviceIdentity, reason?: Refusal) {
    this.fail((item) => isSameDevice(item, device), reason)
  }

  markProcessingAsFailure(reason?: Refusal) {
    this.fail(({ configState }) => configState === ConfigState.Processing, reason)
  }

  markDevicesSuccess(entries: ConfigQueueItem[]) {
    for (const entry of entries) {
      this.#stores.bleConnectState.markSuccess(entry)
      this.change(
        (item) => item.configState === ConfigState.Processing && isSameDevice(item, entry),
        () => ({ ...entry, configState: ConfigState.Success }),
      )
      this.tellSuccess(entry)
    }
  }

  /** Whoever is elsewhere by then hears of it. */
  tellSuccess({ name }: ConfigQueueItem) {
    const isSeen = navigation.routes().some((route) => ADDING.includes(route.name))
    if (!isSeen) Toast.success(translate('BIND_SUCCEED'), name)
  }

  updateProcessingPercent(configPercent: number) {
    this.change(
      ({ configState }) => configState === ConfigState.Processing,
      (item) => ({ ...item, configPercent }),
    )
  }

  private mark(devices: DeviceIdentity[], fields: Partial<ConfigQueueItem>) {
    this.change(
      (item) => devices.some((device) => isSameDevice(item, device)),
      (item) => ({ ...item, ...fields }),
    )
  }

  private fail(isMeant: (item: ConfigQueueItem) => boolean, reason?: Refusal) {
    this.change(isMeant, (item) => {
      this.tellFailure(item, reason)
      this.#stores.bleConnectState.markFailure(item)
      return { ...item, configPercent: 0, reason, configState: ConfigState.Failure }
    })
  }

  /** Whoever watches an appliance reads on its page how it ended; everybody else is told by its name. */
  tellFailure(item: ConfigQueueItem, reason?: Refusal) {
    const { name, params } = navigation.routes().at(-1) ?? {}
    const isWatched =
      this.#stores.bleConnectState.isTarget(item) ||
      (name === 'WifiConfigProgress' && isSameDevice(params as DeviceIdentity, item))
    if (!isWatched) Toast.error(reason?.text ?? translate('DEVICE_CANT_CONNECT_BLE'), item.name)
  }

  private change(
    isMeant: (item: ConfigQueueItem) => boolean,
    changed: (item: ConfigQueueItem) => ConfigQueueItem | undefined,
  ) {
    if (!this.deviceList.some(isMeant)) return
    this.deviceList = this.deviceList.flatMap((item) => (isMeant(item) ? (changed(item) ?? []) : item))
  }

  // Which one is next

  /** One that the app doesn't know holds up nobody. */
  private findNext() {
    return this.waitList.find((item) => getItemForPk(item.productKey))
  }

  /** The phone lacks what this text says: what is under way has failed for that, and what was picked waits. */
  hold(missing?: string) {
    this.isHeld = true
    if (missing) this.endConfig({ text: translate(missing) })
  }

  release() {
    this.isHeld = false
    this.startNextConfigIfNeeded()
  }

  /** Whether a run is under way or about to begin. */
  get isBusy() {
    return this.hasStartConfig || this.#startTimer !== undefined
  }

  startNextConfigIfNeeded() {
    if (this.isHeld || this.isBusy || !this.findNext()) return
    if (this.run) this.#startTimer = setTimeout(this.startNext, BETWEEN_RUNS)
    else this.startNext()
  }

  private startNext() {
    this.#startTimer = undefined
    const next = this.findNext()
    if (next) this.startConfig([next])
  }

  // A run

  get hasStartConfig() {
    return this.run?.isOver === false
  }

  get wifiOnboardingMilestone() {
    return this.run?.milestone ?? 0
  }

  startConfig(devices: ConfigQueueItem[]) {
    const product = devices.map(({ productKey }) => getItemForPk(productKey)).find(Boolean)
    if (this.hasStartConfig || !product) return
    const { network: { wifiSSID, key } = {} } = devices[0]
    if (wifiSSID) this.#stores.configWifi.update({ NETWORKED_SSID: wifiSSID, password: key })
    this.#stores.deviceList.isAddingDevice = true
    this.markDevicesProcessing(devices)
    for (const device of devices) this.#halfway.add(getDeviceId(device))
    this.run = new ConfigRun(this.#stores, product, devices, this.#halfway)
    this.run.start()
  }

  cancelConfigDevice(device: ConfigQueueItem) {
    if (this.hasStartConfig) this.run?.cancel(device)
  }

  endConfig(reason?: Refusal) {
    clearTimeout(this.#startTimer)
    this.#startTimer = undefined
    this.#stores.deviceList.isAddingDevice = false
    if (this.hasStartConfig) {
      this.run?.end()
      this.markProcessingAsFailure(reason)
    }
    this.startNextConfigIfNeeded()
  }
}
