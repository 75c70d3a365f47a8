import { makeAutoObservable, observableRef } from 'mobx'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import {
  type ConfigQueueItem,
  ConfigState,
  isFinished,
  type WifiCredentials,
} from '@/services/onboarding/types'
import { withFound } from '@/services/onboarding/withFound'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { RootStores } from '../registry'
import { ConfigRun } from './ConfigRun'

type Timer = ReturnType<typeof setTimeout>
type Network = Pick<WifiCredentials, 'wifiSSID' | 'key'>

const BETWEEN_RUNS = 500
/** They work on the appliances that were added last. */
const PLACING = ['DeviceNaming', 'CheckRoom', 'SelectRoom']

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
  /** What failed last, also when it has left the list. */
  lastFailure: ConfigQueueItem | undefined = undefined

  readonly #stores: RootStores
  /** A try may have brought these into the Wi-Fi, but not into the home: they stay in the list for the next try. */
  readonly #halfway = new Set<string>()
  /** As the page that lets people pick appliances has it; null when it must still ask. */
  #network: Network | null | undefined = undefined
  #startTimer: Timer | undefined = undefined

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(
      this,
      { isBusy: false, deviceList: observableRef, run: observableRef, isHeld: false, lastFailure: false },
      { autoBind: true },
    )
  }

  /** What waits goes first, or it would be bound into the next account's home. */
  resetAccount() {
    this.deviceList = []
    this.endConfig()
    this.run = undefined
    this.lastFailure = undefined
    this.#halfway.clear()
    this.#network = undefined
  }

  // The list

  get waitList() {
    return this.deviceList.filter(({ configState }) => configState === ConfigState.Waiting)
  }

  get hasFinish() {
    return this.deviceList.some(isFinished)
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

  removeFinishedDevices() {
    this.change(isFinished, () => undefined)
  }

  markDeviceWaiting(device: DeviceIdentity) {
    this.mark([device], { configState: ConfigState.Waiting, configPercent: 0 })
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

  markDeviceFailure(device: DeviceIdentity, reason?: string) {
    this.fail((item) => isSameDevice(item, device), { configPercent: 0, reason })
  }

  markProcessingAsFailure() {
    this.fail(({ configState }) => configState === ConfigState.Processing)
  }

  markDevicesSuccess(entries: ConfigQueueItem[]) {
    for (const entry of entries) {
      this.#stores.bleConnectState.markSuccess(entry)
      this.change(
        (item) => item.configState === ConfigState.Processing && isSameDevice(item, entry),
        () => ({ ...entry, configState: ConfigState.Success }),
      )
    }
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

  private fail(isMeant: (item: ConfigQueueItem) => boolean, fields: Partial<ConfigQueueItem> = {}) {
    this.change(isMeant, (item) => {
      this.#stores.bleConnectState.markFailure(item)
      this.lastFailure = { ...item, reason: undefined, ...fields, configState: ConfigState.Failure }
      return this.lastFailure
    })
  }

  private change(
    isMeant: (item: ConfigQueueItem) => boolean,
    changed: (item: ConfigQueueItem) => ConfigQueueItem | undefined,
  ) {
    if (!this.deviceList.some(isMeant)) return
    this.deviceList = this.deviceList.flatMap((item) => (isMeant(item) ? (changed(item) ?? []) : item))
  }

  // Which one is next

  /** The network for what is picked; null while people must still be asked for it. */
  setNetwork(network: Network | null) {
    // What was picked with a network goes on with it, also when the phone has left it since.
    if (network || !this.waitList.length) this.#network = network
  }

  private networkFor(device: DeviceIdentity): Network | null {
    if (isBleOnly(device)) return { wifiSSID: '', key: '' }
    const { SSID, password = '' } = this.#stores.configWifi
    if (this.#network !== undefined) return this.#network
    return SSID ? { wifiSSID: SSID, key: password } : null
  }

  /** One that still lacks a network, or that the app doesn't know, holds up nobody. */
  private findNext() {
    return this.waitList.find((item) => getItemForPk(item.productKey) && this.networkFor(item))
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
    const network = next && this.networkFor(next)
    if (network) this.startConfig([next], network)
  }

  // A run

  get hasStartConfig() {
    return this.run?.isOver === false
  }

  get wifiOnboardingMilestone() {
    return this.run?.milestone ?? 0
  }

  get configModelRef() {
    return this.run?.configModel
  }

  startConfig(devices: ConfigQueueItem[], network: Network) {
    const product = devices.map(({ productKey }) => getItemForPk(productKey)).find(Boolean)
    if (this.hasStartConfig || !product) return
    this.prepareWifi(network)
    this.#stores.deviceList.isAddingDevice = true
    this.markDevicesProcessing(devices)
    for (const device of devices) this.#halfway.add(getDeviceId(device))
    this.run = new ConfigRun(this.#stores, product, devices, this.#halfway)
    this.run.start()
  }

  private prepareWifi({ wifiSSID, key }: Network) {
    const { configWifi } = this.#stores
    if (!navigation.routes().some(({ name }) => PLACING.includes(name))) configWifi.clearData()
    configWifi.update({ SSID: wifiSSID, NETWORKED_SSID: wifiSSID, password: key })
  }

  cancelConfigDevice(device: ConfigQueueItem) {
    if (this.hasStartConfig) this.run?.cancel(device)
  }

  endConfig() {
    clearTimeout(this.#startTimer)
    this.#startTimer = undefined
    this.#stores.deviceList.isAddingDevice = false
    if (this.hasStartConfig) {
      this.run?.end()
      this.markProcessingAsFailure()
    }
    this.startNextConfigIfNeeded()
  }
}
