import { compareStructural, makeAutoObservable, type ObservableMap, observable, observableRef } from 'mobx'
import { globals } from '@/config/globals'
import { CAPABILITIES, CapacityState, type ConnectState } from '@/services/device/capacity'
import { getDeviceId, isSameDevice, isSharedToUser } from '@/services/device/identity'
import { getDeviceDefaultName } from '@/services/device/names'
import { knownDevice } from '@/services/device/readers'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { isBLE, isWifi } from '@/services/products/abilities'
import { getProductsConfig } from '@/services/products/productLists'
import { getItemForPk, getProductName } from '@/services/products/productService'
import { listOf } from '@/services/request/readers'
import { getUserDeviceList } from '@/services/rest/device'
import { appendDeviceFunction } from '@/services/sdk/bridge'
import * as sdk from '@/services/sdk/deviceManager'
import { LatestAnswer } from '../latestAnswer'
import type { RootStores } from '../registry'
import { DeviceConnections } from './DeviceConnections'
import { DeviceEdits } from './DeviceEdits'
import { DeviceSubscriptions } from './DeviceSubscriptions'
import { keysOfBound, mergeDevices, withName } from './merge'
import { loadSubDevices } from './subDevices'

interface Lists {
  sdkDeviceList?: DeviceRecord[]
  serviceDeviceList?: DeviceRecord[]
  gatewayDeviceList?: Record<string, DeviceRecord[]>
}

/** Milliseconds after which a refresh that hangs no longer blocks others. */
const REFRESH_TIMEOUT = 4000
const UPDATE_DELAY = 2000

/** A copy, since other code may change the SDK's records. */
function copyOf(record: DeviceRecord): DeviceRecord {
  const copy = { ...record, deviceId: getDeviceId(record) }
  for (const field of Object.values(CAPABILITIES)) if (copy[field]) copy[field] = { ...copy[field] }
  return copy
}

/**
 * The user's devices and their connections. Lists and records are replaced, never changed in place. Reading an entry of
 * the capacity maps observes only that device.
 */
export class DeviceListStore {
  readonly persisted = {
    data: listOf(knownDevice),
    sdkDeviceList: listOf(knownDevice),
    serviceDeviceList: listOf(knownDevice),
    bleCapacityMap: 'map',
    wifiCapacityMap: 'map',
    sharedDevice: listOf(knownDevice),
  } as const

  /** The cloud's records of the user's devices, without those that aren't bound in the SDK. */
  data: DeviceRecord[] = []
  /** The SDK's records with the state of each transport, and with names and rooms from the cloud. */
  sdkDeviceList: DeviceRecord[] = []
  serviceDeviceList: DeviceRecord[] = []
  /** Devices that the SDK currently finds over Bluetooth. */
  sdkBleDevices: DeviceRecord[] = []
  /** Devices that are shared with the user and in none of the user's rooms. */
  sharedDevice: DeviceRecord[] = []
  /** The device whose panel is open. */
  activeDevice: DeviceRecord | undefined = undefined
  selectDevicesDid: string[] = []
  /** States by `deviceId`; a device without one is offline. */
  bleCapacityMap: ObservableMap<string, CapacityState> = observable.map()
  wifiCapacityMap: ObservableMap<string, CapacityState> = observable.map()
  /** Devices whose Bluetooth connection is changing. */
  bleConnectStateMap: ObservableMap<string, ConnectState> = observable.map()
  /** Devices behind gateways, by the gateway's `did`. */
  gatewayDeviceList: Record<string, DeviceRecord[]> = {}
  /** When each device was last subscribed to the cloud, in milliseconds. */
  readonly subscribMap = new Map<string, number>()
  /** Searches for devices that aren't on the list yet, by `deviceId`. */
  readonly updateNetStatusLocks = new Map<string, Promise<void>>()
  /** Set while a device is being added: it is connected before the cloud lists it. */
  lockDisConnectLossDevice = false

  readonly stores: RootStores
  readonly #answers = new LatestAnswer()
  #refresh: object | undefined = undefined
  #refreshLimit: ReturnType<typeof setTimeout> | undefined = undefined
  /** `DeviceConnections.moment` when the SDK sent its latest list. */
  #sdkListMoment = 0
  #sdkListTimer: ReturnType<typeof setTimeout> | undefined = undefined
  #merging = false
  #nextMerge: Lists | undefined = undefined

  // How each device is connected
  readonly #connections: DeviceConnections = new DeviceConnections(this)
  readonly updateNetStatus = this.#connections.updateNetStatus
  readonly updateDeviceStatus = this.#connections.updateDeviceStatus
  readonly updateBleConnectState = this.#connections.updateBleConnectState
  readonly connectBleDevice = this.#connections.connectBleDevice
  readonly disconnectBleDevice = this.#connections.disconnectBleDevice
  readonly disconnectAllBleDevice = this.#connections.disconnectAllBleDevice
  readonly thirdDeviceGetStatus = this.#connections.thirdDeviceGetStatus

  readonly #subscriptions: DeviceSubscriptions = new DeviceSubscriptions(this)
  readonly setDeviceSubscribe = this.#subscriptions.setDeviceSubscribe
  readonly subscribeLost = this.#subscriptions.subscribeLost

  // Changes that the user makes
  readonly #edits: DeviceEdits = new DeviceEdits(this)
  readonly unbindDevice = this.#edits.unbindDevice
  readonly unbindThirdDevice = this.#edits.unbindThirdDevice
  readonly deviceIsInUnbindMap = this.#edits.deviceIsInUnbindMap
  readonly renameDevice = this.#edits.renameDevice
  readonly updateName = this.#edits.updateName
  readonly setDeviceRemark = this.#edits.setDeviceRemark
  readonly updateRemark = this.#edits.updateRemark
  readonly updateDevicesRoom = this.#edits.updateDevicesRoom

  constructor(stores: RootStores) {
    this.stores = stores
    makeAutoObservable(
      this,
      {
        persisted: false,
        stores: false,
        gatewayDeviceList: false,
        subscribMap: false,
        updateNetStatusLocks: false,
        lockDisConnectLossDevice: false,
        data: observableRef,
        sdkDeviceList: observableRef,
        serviceDeviceList: observableRef,
        sdkBleDevices: observableRef,
        sharedDevice: observableRef,
        activeDevice: observableRef,
        selectDevicesDid: observableRef,
      },
      { autoBind: true },
    )
  }

  /** Adds the SDK's operations, which can't be stored, and marks Bluetooth connections of the last run as closed. */
  restored() {
    for (const device of this.sdkDeviceList) {
      appendDeviceFunction(device)
      if (device.bleCapability?.netStatus === 2) device.bleCapability.netStatus = 1
    }
    for (const [deviceId, state] of this.bleCapacityMap) {
      if (state > CapacityState.online) this.bleCapacityMap.set(deviceId, CapacityState.online)
    }
  }

  cleanData() {
    this.#connections.reset()
    this.subscribMap.clear()
    clearTimeout(this.#sdkListTimer)
    // A refresh that still runs must not block the next account's.
    this.#refresh = undefined
    this.#nextMerge = undefined
    this.data = []
    this.sdkDeviceList = []
    this.serviceDeviceList = []
    this.sdkBleDevices = []
    this.sharedDevice = []
    this.activeDevice = undefined
    this.selectDevicesDid = []
    this.gatewayDeviceList = {}
    this.bleConnectStateMap.clear()
    this.stores.deviceCacheList.resetAccount()
  }

  resetAccount() {
    this.cleanData()
    this.bleCapacityMap.clear()
    this.wifiCapacityMap.clear()
  }

  // Refresh and merge

  /**
   * Refreshes the devices from the SDK and the cloud; resolves to whether both have answered. Without `force` it does
   * nothing while another refresh runs.
   */
  async getDeviceList(force = false) {
    if (this.#refresh && !force) return false
    let haveBothAnswered = false
    const refresh = {}
    const end = () => {
      if (this.#refresh !== refresh) return
      this.#refresh = undefined
      clearTimeout(this.#refreshLimit)
    }
    this.#refresh = refresh
    clearTimeout(this.#refreshLimit)
    this.#refreshLimit = setTimeout(end, REFRESH_TIMEOUT)
    const isLatest = this.#answers.beginRequest()
    const askedAt = this.#connections.moment
    try {
      const [reached, owned] = await Promise.all([sdk.getDeviceList(), getUserDeviceList()])
      haveBothAnswered = !!reached.success && owned.code === 200
      if (haveBothAnswered && isLatest()) this.takeAnswers(reached.data ?? [], owned.data ?? [], askedAt)
    } catch (error) {
      console.warn('The devices could not be refreshed.', error)
    }
    void this.stores.deviceShare.init()
    end()
    return haveBothAnswered
  }

  private takeAnswers(reached: DeviceRecord[], owned: DeviceRecord[], askedAt: number) {
    // Until the SDK has logged in, it lists every device as unbound: then the cloud's list tells which are the user's.
    const isOwned = (record: DeviceRecord) => owned.some((entry) => isSameDevice(entry, record))
    const isSdkLoggedIn = !owned.length || reached.some(({ isBind }) => isBind)
    const records = isSdkLoggedIn
      ? reached
      : this.withConnectionsOf(reached).map((record) => ({ ...record, isBind: isOwned(record) }))
    this.takeLists(records, owned, askedAt)
  }

  /**
   * The known records with the connections of the SDK's list; a device that isn't on it is out of Bluetooth's reach.
   */
  private withConnectionsOf(list: DeviceRecord[]) {
    return this.sdkDeviceList.map((record): DeviceRecord => {
      const listed = list.find((device) => isSameDevice(device, record))
      const { bleCapability, lanCapability, mqttCapability } = listed ?? record
      return {
        ...record,
        bleCapability: listed || !bleCapability ? bleCapability : { ...bleCapability, netStatus: 0 },
        lanCapability,
        mqttCapability,
      }
    })
  }

  private takeLists(reached: DeviceRecord[], owned: DeviceRecord[], askedAt: number) {
    const sdkDeviceList = reached.map((record) => {
      const device = this.#connections.withLaterStates(copyOf(record), askedAt)
      const product = getItemForPk(device.productKey)
      const { mqttCapability } = device
      if (isWifi(product) && mqttCapability?.netStatus === 1) void sdk.connect(device, 'MQTT')
      if (isBLE(product) && mqttCapability) mqttCapability.netStatus = 0
      return device
    })
    this.compareDeviceList({ sdkDeviceList, serviceDeviceList: owned })
  }

  /** Merges the lists again; those that aren't given stay as they are. */
  compareDeviceList(lists: Lists = {}) {
    if (this.#merging) {
      this.#nextMerge = { ...this.#nextMerge, ...lists }
      return
    }
    this.#merging = true
    try {
      this.merge(lists)
    } finally {
      this.#merging = false
      const nextMerge = this.#nextMerge
      this.#nextMerge = undefined
      if (nextMerge) this.compareDeviceList(nextMerge)
    }
  }

  private merge({
    sdkDeviceList = this.sdkDeviceList,
    serviceDeviceList = this.serviceDeviceList,
    gatewayDeviceList = this.gatewayDeviceList,
  }: Lists) {
    const merged = mergeDevices(sdkDeviceList, serviceDeviceList)
    const kept = new Set(keysOfBound(merged.sdk, merged.cloud))
    const before = keysOfBound(this.sdkDeviceList, this.serviceDeviceList)
    this.stores.deviceData.forget(before.filter((deviceId) => !kept.has(deviceId)))
    const behindGateways = merged.own.flatMap(({ did }) => gatewayDeviceList[did ?? ''] ?? []).map(withName)
    this.sdkDeviceList = merged.sdk
    this.serviceDeviceList = merged.cloud
    this.#connections.showAll()
    this.#connections.disconnectLost()
    this.setData([
      ...merged.own,
      ...behindGateways.filter((device) => !merged.own.some((entry) => isSameDevice(entry, device))),
    ])
  }

  forceUpdateDeviceList() {
    this.compareDeviceList()
  }

  async getSubDeviceList(did: string, serviceDeviceList?: DeviceRecord[]) {
    const { session } = globals
    const devices = await loadSubDevices(did)
    if (session !== globals.session) return
    this.gatewayDeviceList = { ...this.gatewayDeviceList, [did]: devices }
    this.compareDeviceList({ ...(serviceDeviceList && { serviceDeviceList }) })
  }

  // The lists one by one

  setData(entries: DeviceRecord[]) {
    const data = entries.map((entry) => ({ ...entry, deviceId: getDeviceId(entry) }))
    if (!compareStructural(data, this.data)) this.data = data
    const shared = this.data.filter((device) => isSharedToUser(device) && !device.roomId)
    if (!compareStructural(shared, this.sharedDevice)) this.sharedDevice = shared
  }

  /** Takes over the SDK's latest list, and subscribes new devices in it. */
  takeSdkList(list: DeviceRecord[]) {
    const { deviceCacheList } = this.stores
    this.#sdkListMoment = this.#connections.moment
    this.sdkBleDevices = list.filter(({ bleCapability }) => (bleCapability?.netStatus ?? 0) > 0).map(copyOf)
    if (deviceCacheList.setCache(list)) this.#subscriptions.subscribeBound(deviceCacheList.cache)
  }

  updateServiceDeviceList(list: DeviceRecord[]) {
    this.serviceDeviceList = list
  }

  /** Refreshes the devices from the SDK, without the cloud. */
  async getSDKDevices() {
    const { session } = globals
    const answer = await sdk.getDeviceList()
    if (answer.success && session === globals.session) {
      this.takeSdkList(answer.data ?? [])
      this.takeConnections()
    }
    return answer
  }

  /** Takes over the connections of the SDK's latest list, without waiting for the cloud. */
  takeConnections() {
    this.takeLists(
      this.withConnectionsOf(this.stores.deviceCacheList.cache),
      this.serviceDeviceList,
      this.#sdkListMoment,
    )
  }

  /** Reloads the SDK's list a little later, since the platform needs a moment to take over some changes. */
  getDeviceListAfter2s() {
    clearTimeout(this.#sdkListTimer)
    this.#sdkListTimer = setTimeout(() => void sdk.getDeviceList(), UPDATE_DELAY)
  }

  getTargetSDKDevice(id: string) {
    return this.sdkDeviceList.find((device) => device.id === id)
  }

  /** The SDK's id of a device, whichever list its record comes from. */
  getSdkId(device: DeviceRecord): string {
    return (
      this.sdkDeviceList.find((entry) => isSameDevice(entry, device))?.id ?? device.id ?? getDeviceId(device)
    )
  }

  /** The name that the user has given to a device; undefined if it only has the default name. */
  givenName(device: DeviceIdentity) {
    const name = this.data.find((entry) => isSameDevice(entry, device))?.name
    return name === getDeviceDefaultName({ device }) ? undefined : name
  }

  nameOf(device: DeviceIdentity): string {
    return this.givenName(device) ?? getProductName(device.productKey, this.stores.language.key) ?? ''
  }

  getDeviceRemarkBySno(sno: string) {
    return this.data.find((device) => device.sno === sno)?.remark ?? ''
  }

  deleteDataCache(did: string) {
    const gone = this.data.find((device) => device.did === did)
    this.data = this.data.filter((device) => device !== gone)
  }

  /** Downloads missing panels for the user's devices. */
  updateDevicesTemplate() {
    const keys = new Set(this.data.map(({ productKey }) => productKey))
    this.stores.templates.notifyDownloads(getProductsConfig([...keys]))
  }

  // Selected devices

  selectDevice({ did = '' }: DeviceRecord) {
    const others = this.selectDevicesDid.filter((selected) => selected !== did)
    this.selectDevicesDid = others.length < this.selectDevicesDid.length ? others : [...others, did]
  }

  setActiveDevice(device?: DeviceRecord) {
    this.activeDevice = device
  }
}
