import { makeAutoObservable, observableRef } from 'mobx'
import { type TextKey, translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { mergeScan } from '@/services/onboarding/mergeScan'
import {
  type ConfigQueueItem,
  ConfigState,
  hasEnded,
  type WifiCredentials,
} from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { Toast } from '@/services/toast'
import type { RootStores } from '../registry'
import { addToHome } from './addToHome'

const { Idle, Waiting, Processing, Success, Failure } = ConfigState

/** Milliseconds that the SDK needs between two appliances. */
const BETWEEN_TRIES = 500
/** Pages that list appliances nearby. */
const LISTS = ['DiscoverDevices', 'DiscoverDevice', 'BtWifiDiscoverList', 'BleAdd']
/** Pages on which added appliances get their names and room. */
const PLACING = ['DeviceNaming', 'CheckRoom']

const isOpen = (pages: string[]) => navigation.routes().some(({ name }) => pages.includes(name))

/**
 * The appliances nearby that can be added, from the scan until they have their name and room. Selected ones are added
 * to the home one after the other, whatever page is open.
 */
export class ConnectStateStore {
  /** Only replaced as a whole, and only when something has changed. */
  deviceList: ConfigQueueItem[] = []
  /** The appliance whose failure was shown last: if somebody then chooses another Wi-Fi, it is for this one. */
  lastFailed: ConfigQueueItem | undefined = undefined

  readonly #stores: RootStores
  /** Cancels the addition that is under way. */
  #running: AbortController | undefined = undefined

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { deviceList: observableRef, lastFailed: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.deviceList = []
    this.lastFailed = undefined
    this.#running?.abort()
    this.#running = undefined
    this.#stores.deviceList.lockDisConnectLossDevice = false
  }

  // The list

  /** Updates the list from a Bluetooth scan. Selected appliances stay, even if the scan misses them. */
  syncSdkDevices(sdkDevices: readonly DeviceRecord[]) {
    // A binding may have succeeded although its answer was lost: then the home has the appliance.
    const atHome = sdkDevices.filter(
      (device) =>
        !this.canBeAdded(device) && this.#stores.deviceList.data.some((entry) => isSameDevice(entry, device)),
    )
    this.change(
      (item) => item.configState === Failure && atHome.some((device) => isSameDevice(device, item)),
      () => [],
    )
    const { deviceList } = this.#stores
    const found = sdkDevices
      .filter(this.canBeAdded)
      .map((device) => ({ ...device, name: deviceList.nameOf(device) }))
    this.deviceList = mergeScan(this.deviceList, found)
  }

  private canBeAdded(device: DeviceRecord) {
    const { productKey, isBind, bleWorkStatus, bleCapability } = device
    const product = getItemForPk(productKey)
    if (!product) return false
    if (isBLE(product)) {
      return !isBind && !this.#stores.deviceList.data.some((entry) => isSameDevice(entry, device))
    }
    // An appliance that is on the Wi-Fi but in no home counts, too: the app may have been closed before binding it.
    return !bleCapability?.profile?.configured || (!isBind && bleWorkStatus === 1)
  }

  find(device: DeviceIdentity) {
    return this.deviceList.find((item) => isSameDevice(item, device))
  }

  private change(
    isMeant: (item: ConfigQueueItem) => boolean,
    changed: (item: ConfigQueueItem) => ConfigQueueItem[],
  ) {
    if (!this.deviceList.some(isMeant)) return
    this.deviceList = this.deviceList.flatMap((item) => (isMeant(item) ? changed(item) : item))
  }

  private update(device: DeviceIdentity, fields: Partial<ConfigQueueItem>) {
    this.change(
      (item) => isSameDevice(item, device),
      (item) => [{ ...item, ...fields }],
    )
  }

  /** Removes what was added or has failed, unless a page that lists it is still open. */
  removeFinishedDevices() {
    if (!isOpen(LISTS)) this.change(hasEnded, () => [])
  }

  /** Makes an appliance selectable again, once the page about its failure opens. */
  release(item: ConfigQueueItem) {
    this.lastFailed = item
    this.update(item, { configState: Idle })
  }

  // Adding to the home

  /** Queues an appliance for the home that is open now. `network` is the Wi-Fi to join, if the appliance uses Wi-Fi. */
  markDeviceWaiting(device: DeviceIdentity, network?: WifiCredentials) {
    const homeId = this.#stores.homes.current
    this.update(device, {
      configState: Waiting,
      configPercent: 0,
      milestone: 0,
      reason: undefined,
      homeId,
      isFromBleAdd: isOpen(['BleAdd']),
      network,
    })
    void this.startNextConfigIfNeeded()
  }

  private async startNextConfigIfNeeded() {
    const item = this.deviceList.find(({ configState }) => configState === Waiting)
    if (this.#running || !item) return
    const { deviceList } = this.#stores
    const running = new AbortController()
    const { signal } = running
    this.#running = running
    deviceList.lockDisConnectLossDevice = true
    this.update(item, { configState: Processing })
    const end = await addToHome(this.#stores, item, {
      signal,
      update: (fields) => {
        const { milestone = 0 } = this.find(item) ?? {}
        if (!signal.aborted && (fields.milestone ?? 3) >= milestone) this.update(item, fields)
      },
    })
    if (this.#running !== running) return
    deviceList.lockDisConnectLossDevice = false
    if (end) this.end(item, end)
    await wait(BETWEEN_TRIES)
    if (this.#running !== running) return
    this.#running = undefined
    void this.startNextConfigIfNeeded()
  }

  /** Deselects an appliance, unless the server is already binding it. */
  cancelDevice(device: DeviceIdentity) {
    this.stop((item) => isSameDevice(item, device), { configState: Idle })
  }

  /**
   * Makes all selected appliances fail. `missing` is the key of a text that says what is switched off or not allowed.
   */
  failAll(missing: TextKey) {
    this.stop(() => true, { configState: Failure, reason: { text: translate(missing) } })
  }

  private stop(isMeant: (item: ConfigQueueItem) => boolean, end: Partial<ConfigQueueItem>) {
    for (const item of this.deviceList.filter(isMeant)) {
      const isRunning = item.configState === Processing && (item.milestone ?? 0) < 3
      if (isRunning) this.#running?.abort()
      if (isRunning || item.configState === Waiting) this.end(item, end)
    }
  }

  private end(item: ConfigQueueItem, end: Partial<ConfigQueueItem>) {
    this.update(item, { ...end, configPercent: 0 })
    if (end.configState === Failure && !(end.reason && this.isWatched(item))) {
      Toast.error(end.reason?.text ?? translate('DEVICE_CANT_CONNECT_BLE'), item.name)
    }
    const isListed = item.homeId === this.#stores.homes.current && isOpen(LISTS) && !isOpen(PLACING)
    if (end.configState !== Success || isListed) return
    // No page will ask for the appliance's name and room: a message reports the success, and the list drops it.
    Toast.success(translate('BIND_SUCCEED'), item.name)
    this.change(
      (one) => isSameDevice(one, item),
      () => [],
    )
  }

  /** Whether the appliance's own page is open, which shows the reason itself. */
  private isWatched(item: ConfigQueueItem) {
    const { params = {} } = navigation.routes().at(-1) ?? {}
    return isSameDevice(params as DeviceIdentity, item)
  }
}
