import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { modelFor } from '@/services/onboarding/modes'
import { bindRefusal, isRefusedForGood } from '@/services/onboarding/refusals'
import {
  BleConnectMilestone,
  type ConfigQueueItem,
  ConfigState,
  isFinished,
  type OnboardingMode,
  type WifiCredentials,
} from '@/services/onboarding/types'
import { withFound } from '@/services/onboarding/withFound'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { RequestResult } from '@/services/request/types'
import type { RootStores } from '../registry'
import type { ItemResult } from './BindDeviceQueue'
import { milestoneOf } from './milestoneOf'
import { ScanTool } from './ScanTool'

type Milestone = 0 | 1 | 2 | 3
type Timer = ReturnType<typeof setTimeout>
type Network = Pick<WifiCredentials, 'wifiSSID' | 'key'>

const BETWEEN_RUNS = 500
const LONGEST_RUN = 100_000
const FIRST_STEP = 2500
/** They work on the appliances that were added last. */
const PLACING = ['DeviceNaming', 'CheckRoom', 'SelectRoom']

const isBleOnly = ({ productKey }: DeviceIdentity) => isBLE(getItemForPk(productKey))
const isNew = (device: DeviceRecord) =>
  isBleOnly(device) ? !device.isBind : device.bleCapability?.profile?.configured !== true

/** The new appliances near the phone. Those that are picked come into the home one after the other. */
export class ConnectStateStore {
  /** Only replaced as a whole, and only when something has changed. */
  deviceList: ConfigQueueItem[] = []
  /** Of the present run: 1 the appliance answers, 2 it is on the network, 3 the cloud has bound it. */
  wifiOnboardingMilestone: Milestone = 0
  configList: ConfigQueueItem[] | null = null
  cancelList: ConfigQueueItem[] = []
  /** There exactly while a run is under way. */
  scanTool: ScanTool | null = null
  /** Of the latest run; stays for the page that tells why it failed. */
  configModelRef: OnboardingMode | null = null
  hasStartConfig = false
  isFirstStart = true
  /** Nothing can be added while Bluetooth is off; what was picked waits. */
  isHeld = false
  /** What failed last, also when it has left the list. */
  lastFailure: ConfigQueueItem | undefined = undefined

  readonly #stores: RootStores
  /** A try may have brought these into the Wi-Fi, but not into the home: they stay in the list for the next try. */
  readonly #halfway = new Set<string>()
  /** What the server has bound in the present run. */
  #bound: DeviceRecord[] = []
  /** As the page that lets people pick appliances has it; null when it must still ask. */
  #network: Network | null | undefined = undefined
  #startTimer: Timer | undefined = undefined
  #endRun: (() => void) | undefined = undefined

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable<this, 'next'>(
      this,
      {
        next: false,
        isBusy: false,
        deviceList: observableRef,
        configList: false,
        cancelList: false,
        scanTool: observableRef,
        configModelRef: observableRef,
        isFirstStart: false,
        isHeld: false,
        lastFailure: false,
      },
      { autoBind: true },
    )
  }

  /** What waits goes first, or it would be bound into the next account's home. */
  resetAccount() {
    this.deviceList = []
    this.endConfig()
    this.resetWifiOnboardingMilestone()
    this.configModelRef = null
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
    this.deviceList = withFound(this.deviceList, sdkDevices.filter(isMissing), this.#stores.language.key)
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
  private get next() {
    return this.waitList.find((item) => getItemForPk(item.productKey) && this.networkFor(item))
  }

  /** Whether a run is under way or about to begin. */
  get isBusy() {
    return Boolean(this.scanTool || this.#startTimer)
  }

  startNextConfigIfNeeded() {
    if (this.isHeld || this.isBusy || !this.next) return
    if (this.isFirstStart) this.startNext()
    else this.#startTimer = setTimeout(this.startNext, BETWEEN_RUNS)
  }

  private startNext() {
    this.#startTimer = undefined
    const { next } = this
    const network = next && this.networkFor(next)
    if (!network || this.scanTool) return
    this.isFirstStart = false
    this.startConfig([next], network)
  }

  // A run

  startConfig(devices: ConfigQueueItem[], network: Network) {
    if (this.scanTool) return
    const scanTool = this.initScanTool(devices)
    if (!scanTool) return
    this.resetWifiOnboardingMilestone()
    this.prepareWifi(network)
    this.scanTool = scanTool
    this.configModelRef = scanTool.configModel
    this.hasStartConfig = true
    this.#stores.deviceList.isAddingDevice = true
    this.cancelList = []
    this.#bound = []
    this.configList = devices
    this.markDevicesProcessing(devices)
    for (const device of devices) this.#halfway.add(getDeviceId(device))
    void scanTool.scan(devices[0])
    this.watchRun()
  }

  private prepareWifi({ wifiSSID, key }: Network) {
    const { configWifi } = this.#stores
    if (!navigation.routes().some(({ name }) => PLACING.includes(name))) configWifi.clearData()
    configWifi.update({ SSID: wifiSSID, NETWORKED_SSID: wifiSSID, password: key })
  }

  initScanTool(devices: ConfigQueueItem[]) {
    const product = devices.map(({ productKey }) => getItemForPk(productKey)).find(Boolean)
    if (!product) return null
    const { bleConnectState } = this.#stores
    const ofThisRun =
      <T>(tell: (told: T) => void) =>
      (told: T) => {
        if (this.scanTool === scanTool) tell(told)
      }
    const configModel = modelFor(product, {
      onWifiProvisioningProgress: ofThisRun(this.applyWifiProvisioningEventFromNative),
      onBleConnected: ofThisRun((device) =>
        bleConnectState.setMilestone(BleConnectMilestone.BleConnected, device),
      ),
    })
    const scanTool = new ScanTool(this.#stores, {
      configModel,
      filterBindDevice: (found) =>
        !!found.isSdkResult && devices.some((device) => isSameDevice(device, found)),
      consumptionItemCallback: this.consumptionItemCallback,
      consumptionItemStartCallback: (device) =>
        bleConnectState.setMilestone(BleConnectMilestone.CloudBinding, device),
    })
    return scanTool
  }

  private watchRun() {
    let seconds = 0
    const percent = setInterval(() => {
      seconds += 1
      this.updateProcessingPercent(Math.min(1, seconds / 100))
    }, 1000)
    const limit = setTimeout(this.endConfig, LONGEST_RUN)
    const firstStep = setTimeout(this.ensureWifiMilestoneFallbackForDiscoverStep, FIRST_STEP)
    const stopWatching = reaction(() => this.#stores.deviceCacheList.cache, this.checkRun)
    this.#endRun = () => {
      clearInterval(percent)
      clearTimeout(limit)
      clearTimeout(firstStep)
      stopWatching()
    }
  }

  private consumptionItemCallback({ result, item }: ItemResult) {
    if (!item) return
    if (!result.success || ('error' in result && result.error)) {
      if (isRefusedForGood(result as RequestResult)) this.#halfway.delete(getDeviceId(item))
      this.markDeviceFailure(item, this.scanTool?.configModel.refusal ?? bindRefusal(result as RequestResult))
      this.endConfig()
    } else if (item.isSdkResult) {
      this.applyWifiCloudBindMilestone()
      this.#halfway.delete(getDeviceId(item))
      this.#bound.push({ ...item, ...result.data })
      this.checkRun()
    }
  }

  private checkRun() {
    this.checkConfigDevicesState({ cacheList: this.#stores.deviceCacheList.cache, deviceList: this.#bound })
  }

  /** An appliance has arrived when the server has bound it and the SDK lists it. */
  checkConfigDevicesState({
    cacheList,
    deviceList,
  }: {
    cacheList: DeviceRecord[]
    deviceList: DeviceRecord[]
  }) {
    const { scanTool, configList, cancelList } = this
    if (!scanTool || !configList?.length) return
    const done = configList.flatMap((item) => {
      const entry = deviceList.find((device) => isSameDevice(device, item))
      if (!entry || !cacheList.some((device) => isSameDevice(device, item))) return []
      const { sno, groupID, deviceSourceType } = entry
      return { ...item, sno, groupID, deviceSourceType }
    })
    this.markDevicesSuccess(done)
    if (done.length + cancelList.length === configList.length) this.endConfig()
  }

  cancelConfigDevice(device: ConfigQueueItem) {
    if (this.#bound.some((one) => isSameDevice(one, device))) return
    if (!this.scanTool?.cancelBindDevice(device.mac)) return
    this.cancelList.push(device)
    this.markDeviceIdle(device)
    this.checkRun()
  }

  endConfig() {
    clearTimeout(this.#startTimer)
    this.#startTimer = undefined
    this.#endRun?.()
    this.#endRun = undefined
    this.hasStartConfig = false
    this.#stores.deviceList.isAddingDevice = false
    const { scanTool } = this
    if (scanTool) {
      this.scanTool = null
      this.configList = null
      scanTool.stopScan()
      this.markProcessingAsFailure()
    }
    this.startNextConfigIfNeeded()
  }

  // How far the run is

  resetWifiOnboardingMilestone() {
    this.wifiOnboardingMilestone = 0
  }

  private reach(milestone: Milestone) {
    if (milestone > this.wifiOnboardingMilestone) this.wifiOnboardingMilestone = milestone
  }

  applyWifiProvisioningEventFromNative(event: unknown) {
    this.reach(milestoneOf(event))
  }

  applyWifiCloudBindMilestone() {
    this.reach(3)
  }

  /** The first step shows as done after a while, whether the SDK tells of it or not. */
  ensureWifiMilestoneFallbackForDiscoverStep() {
    if (this.deviceList.some(({ configState }) => configState === ConfigState.Processing)) this.reach(1)
  }
}
