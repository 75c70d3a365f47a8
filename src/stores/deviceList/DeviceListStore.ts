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
import { keysOfBound, mergeDevices, named } from './merge'
import { loadSubDevices } from './subDevices'

interface Lists {
  sdkDeviceList?: DeviceRecord[]
  serviceDeviceList?: DeviceRecord[]
  gatewayDeviceList?: Record<string, DeviceRecord[]>
}

/** A refresh that hangs keeps others back no longer than this. */
const LONGEST_REFRESH = 4000
const LATER = 2000

/** A record of our own: what the SDK delivered may be changed by others. */
function copied(record: DeviceRecord): DeviceRecord {
  const copy = { ...record, deviceId: getDeviceId(record) }
  for (const field of Object.values(CAPABILITIES)) if (copy[field]) copy[field] = { ...copy[field] }
  return copy
}

/**
 * The user's devices, and how each is reached. Lists and records are only replaced, never changed in place, and the
 * capacity maps tell each device's readers alone.
 */
export class DeviceListStore {
  readonly persisted = {
    data: listOf(knownDevice),
    sdkDeviceList: listOf(knownDevice),
    serviceDeviceList: listOf(knownDevice),
    bleCapacityMap: 'map',
    wifiCapacityMap: 'map',
    sharedDevice: listOf(knownDevice),
    activeDevice: knownDevice,
  } as const

  /** The user's devices as the cloud lists them, as far as the SDK has them as bound. */
  data: DeviceRecord[] = []
  /** The SDK's records with the state of each transport; names and rooms from the cloud are on them. */
  sdkDeviceList: DeviceRecord[] = []
  serviceDeviceList: DeviceRecord[] = []
  /** What the SDK sees over Bluetooth just now. */
  sdkBleDevices: DeviceRecord[] = []
  /** Shared to the user and in no room of theirs. */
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
  /** Devices whose state is being written down. */
  readonly updateNetStatusLocks = new Map<string, Promise<void>>()
  /** Set while a device is being added: it is connected before the cloud lists it. */
  lockDisConnectLossDevice = false

  readonly stores: RootStores
  readonly #answers = new LatestAnswer()
  #refresh: object | undefined = undefined
  #refreshLimit: ReturnType<typeof setTimeout> | undefined = undefined
  /** The moment of the SDK's latest list, as `DeviceConnections` counts them. */
  #heardAt = 0
  #sdkListTimer: ReturnType<typeof setTimeout> | undefined = undefined
  #merging = false
  #parked: Lists | undefined = undefined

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

  // What the user does with devices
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

  /** Storage holds no functions, and what an earlier run was connected to over Bluetooth has to be connected anew. */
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
    // The next account needn't wait for a refresh that was the last one's.
    this.#refresh = undefined
    this.#parked = undefined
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

  /** Whether the SDK and the cloud have given their lists. While it runs, only a forced one runs beside it. */
  async getDeviceList(force = false) {
    if (this.#refresh && !force) return false
    let hasCome = false
    const own = {}
    const end = () => {
      if (this.#refresh !== own) return
      this.#refresh = undefined
      clearTimeout(this.#refreshLimit)
    }
    this.#refresh = own
    clearTimeout(this.#refreshLimit)
    this.#refreshLimit = setTimeout(end, LONGEST_REFRESH)
    const isDue = this.#answers.ask()
    const asked = this.#connections.moment
    try {
      const [reached, owned] = await Promise.all([sdk.getDeviceList(), getUserDeviceList()])
      hasCome = !!reached.success && owned.code === 200
      if (hasCome && isDue()) this.takeAnswers(reached.data ?? [], owned.data ?? [], asked)
    } catch (error) {
      console.warn('The devices could not be refreshed.', error)
    }
    void this.stores.deviceShare.init()
    end()
    return hasCome
  }

  private takeAnswers(reached: DeviceRecord[], owned: DeviceRecord[], asked: number) {
    // Until the SDK has logged in, it lists every device as unbound: then the cloud's list tells which are the user's.
    const isOwned = (record: DeviceRecord) => owned.some((entry) => isSameDevice(entry, record))
    const knowsUser = !owned.length || reached.some(({ isBind }) => isBind)
    const records = knowsUser
      ? reached
      : this.reachedAs(reached).map((record) => ({ ...record, isBind: isOwned(record) }))
    this.takeLists(records, owned, asked)
  }

  /**
   * The known records with the connections of the SDK's list; a device that isn't on it is out of Bluetooth's reach.
   */
  private reachedAs(list: DeviceRecord[]) {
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

  private takeLists(reached: DeviceRecord[], owned: DeviceRecord[], asked: number) {
    const sdkDeviceList = reached.map((record) => {
      const device = this.#connections.withLaterStates(copied(record), asked)
      const product = getItemForPk(device.productKey)
      const { mqttCapability } = device
      if (isWifi(product) && mqttCapability?.netStatus === 1) void sdk.connect(device, 'MQTT')
      if (isBLE(product) && mqttCapability) mqttCapability.netStatus = 0
      return device
    })
    this.compareDeviceList({ sdkDeviceList, serviceDeviceList: owned })
  }

  /** Joins both lists anew; one that isn't given stays as it is. */
  compareDeviceList(lists: Lists = {}) {
    if (this.#merging) {
      this.#parked = { ...this.#parked, ...lists }
      return
    }
    this.#merging = true
    try {
      this.merge(lists)
    } finally {
      this.#merging = false
      const parked = this.#parked
      this.#parked = undefined
      if (parked) this.compareDeviceList(parked)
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
    const behindGateways = merged.own.flatMap(({ did }) => gatewayDeviceList[did ?? ''] ?? []).map(named)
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

  /** Takes the SDK's latest list, and subscribes what is new in it. */
  hearSdkList(list: DeviceRecord[]) {
    const { deviceCacheList } = this.stores
    this.#heardAt = this.#connections.moment
    this.sdkBleDevices = list.filter(({ bleCapability }) => (bleCapability?.netStatus ?? 0) > 0).map(copied)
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
      this.hearSdkList(answer.data ?? [])
      this.takeReach()
    }
    return answer
  }

  /** Takes over the connections of the SDK's latest list, without waiting for the cloud. */
  takeReach() {
    this.takeLists(this.reachedAs(this.stores.deviceCacheList.cache), this.serviceDeviceList, this.#heardAt)
  }

  /** For changes that the platform needs a moment to take over. */
  getDeviceListAfter2s() {
    clearTimeout(this.#sdkListTimer)
    this.#sdkListTimer = setTimeout(() => void sdk.getDeviceList(), LATER)
  }

  getTargetSDKDevice(id: string) {
    return this.sdkDeviceList.find((device) => device.id === id)
  }

  /** By which name the SDK knows a device, whatever list its record comes from. */
  getSdkId(device: DeviceRecord): string {
    return (
      this.sdkDeviceList.find((entry) => isSameDevice(entry, device))?.id ?? device.id ?? getDeviceId(device)
    )
  }

  /** The name that somebody gave it at home; none if the list only has the default name. */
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

  /** Fetches the panels of the user's devices that are not there yet. */
  updateDevicesTemplate() {
    const keys = new Set(this.data.map(({ productKey }) => productKey))
    this.stores.templates.notifyDownloads(getProductsConfig([...keys]))
  }

  // What is chosen

  selectDevice({ did = '' }: DeviceRecord) {
    const others = this.selectDevicesDid.filter((selected) => selected !== did)
    this.selectDevicesDid = others.length < this.selectDevicesDid.length ? others : [...others, did]
  }

  setActiveDevice(device?: DeviceRecord) {
    this.activeDevice = device
  }
}
