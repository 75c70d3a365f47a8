import { runInAction } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import { debugLog } from '@/services/debugLog'
import {
  bleNetStatusToCapacityState,
  CAPABILITIES,
  CapacityState,
  ConnectState,
  wifiNetStatusToCapacityState,
} from '@/services/device/capacity'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord, SdkResult, TransportName } from '@/services/device/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { queryDeviceStatus } from '@/services/rest/device'
import { connect, disconnect } from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import type { DeviceListStore } from './DeviceListStore'

/** The last reported state of a transport. */
interface ReportedState {
  netStatus: number
  isLogin?: boolean
  moment: number
}

const MOST_SEARCHES = 3
const BETWEEN_SEARCHES = 2000
/** Milliseconds that a device may stay connected without being on the cloud's list. */
const LOSS_DELAY = 2000

/** The part of `DeviceListStore` that tracks and changes the devices' connections. */
export class DeviceConnections {
  /** Counts reported states, so that a list can be compared with states that were reported later. */
  moment = 0

  private readonly list: DeviceListStore
  private readonly reported = new Map<string, ReportedState>()
  /** Bluetooth states that the SDK reports while the app changes a connection, by `deviceId`. */
  private readonly bleReports = new Map<string, number[]>()
  /** When the app last began to connect each device over Bluetooth. */
  private readonly begun = new Map<string, number>()
  private lossTimer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor(list: DeviceListStore) {
    this.list = list
  }

  reset() {
    clearTimeout(this.lossTimer)
    this.reported.clear()
    this.begun.clear()
  }

  private find = (device: DeviceIdentity) =>
    this.list.sdkDeviceList.find((record) => isSameDevice(record, device))

  // --- The state of each transport

  /** Takes over a state that the SDK reports for one transport of a device. */
  updateDeviceStatus = (device: DeviceRecord, netStatus: number, isLogin: boolean, type: TransportName) =>
    runInAction(() => {
      if (type === 'BLE') this.bleReports.get(getDeviceId(device))?.push(netStatus)
      if (type === 'MQTT' && !isLogin) {
        this.list.subscribeLost(device, this.find(device)?.mqttCapability?.isLogin)
      }
      void this.updateNetStatus(device, netStatus, type)
      const reported = this.reported.get(getDeviceId(device) + type)
      if (reported) reported.isLogin = isLogin
      this.change(device, type, { isLogin })
    })

  /** Sets the state of a transport. If the device isn't on the list yet, the list is reloaded first. */
  updateNetStatus = async (device: DeviceRecord, netStatus: number, type: TransportName) => {
    const key = getDeviceId(device) + type
    const reported = { netStatus, moment: ++this.moment }
    this.reported.set(key, reported)
    // A newer state may have been reported during the reload.
    const isCurrent = () => this.reported.get(key) === reported
    if (!this.find(device)) {
      await this.inTurn(device, () => this.search(device, isCurrent, { netStatus, type }))
    }
    if (isCurrent()) this.setNetStatus(device, netStatus, type)
  }

  /** Runs the searches for a device one after the other. */
  private async inTurn(device: DeviceRecord, search: () => Promise<void>) {
    const locks = this.list.updateNetStatusLocks
    const deviceId = getDeviceId(device)
    const former = locks.get(deviceId)
    if (former) debugLog.log('updateNetStatusLock wait for lock', deviceId)
    const turn = Promise.resolve(former).then(() => {
      debugLog.log('updateNetStatusLock get lock', deviceId)
      return search()
    })
    locks.set(deviceId, turn)
    await turn
    if (locks.get(deviceId) === turn) locks.delete(deviceId)
    debugLog.log('updateNetStatusLock release lock', deviceId)
  }

  /** Refreshes the list until the device is on it, a few times. */
  private async search(device: DeviceRecord, isCurrent: () => boolean, state: object) {
    const about = { mac: device.mac, ...state }
    let retryCount = 0
    // Without a session there is no list to refresh.
    while (isCurrent() && isLoggedIn() && !this.find(device)) {
      debugLog.log('updateNetStatus retry', { retryCount, ...about })
      retryCount += 1
      await this.list.getDeviceList()
      if (retryCount > MOST_SEARCHES) {
        debugLog.log('updateNetStatus retry 3 times failed', about)
        return
      }
      await wait(BETWEEN_SEARCHES)
    }
    if (this.find(device)) debugLog.log('updateNetStatus retry success', { retryCount, ...about })
  }

  private setNetStatus(device: DeviceRecord, netStatus: number, type: TransportName) {
    if (type === 'LAN' || !this.find(device)) return
    const withoutCloud = type === 'MQTT' && isBLE(getItemForPk(device.productKey))
    runInAction(() => {
      this.change(device, type, { netStatus: withoutCloud ? 0 : netStatus })
      this.show(device, type)
    })
  }

  private change(device: DeviceIdentity, type: TransportName, state: Partial<ReportedState>) {
    const field = CAPABILITIES[type]
    this.list.sdkDeviceList = this.list.sdkDeviceList.map((record) =>
      record[field] && isSameDevice(record, device)
        ? { ...record, [field]: { ...record[field], ...state } }
        : record,
    )
  }

  /** Adds the states that were reported since the record was requested, at the moment `askedAt`. */
  withLaterStates(record: DeviceRecord, askedAt: number) {
    for (const [type, field] of Object.entries(CAPABILITIES)) {
      const reported = this.reported.get(getDeviceId(record) + type)
      if (!reported || reported.moment <= askedAt || !record[field]) continue
      const { netStatus, isLogin = record[field].isLogin } = reported
      Object.assign(record[field], { netStatus, isLogin })
    }
    return record
  }

  // --- The state that is shown

  private bleState(record: DeviceRecord) {
    const state = bleNetStatusToCapacityState(record.bleCapability?.netStatus)
    const mark = this.list.bleConnectStateMap.get(getDeviceId(record))
    return state === CapacityState.online && mark === ConnectState.connecting
      ? CapacityState.connecting
      : state
  }

  private wifiState = (record: DeviceRecord) => wifiNetStatusToCapacityState(record.mqttCapability?.netStatus)

  private show(device: DeviceIdentity, type: 'BLE' | 'MQTT') {
    const record = this.find(device)
    if (!record) return
    const { bleCapacityMap, wifiCapacityMap } = this.list
    if (type === 'BLE') bleCapacityMap.set(getDeviceId(record), this.bleState(record))
    else wifiCapacityMap.set(getDeviceId(record), this.wifiState(record))
  }

  /** Fills both maps again. Devices that are offline have no entry. */
  showAll() {
    const { bleCapacityMap, wifiCapacityMap, sdkDeviceList } = this.list
    const states = (stateOf: (record: DeviceRecord) => CapacityState) =>
      sdkDeviceList
        .map((record) => [getDeviceId(record), stateOf(record)] as const)
        .filter(([, state]) => state !== CapacityState.offline)
    bleCapacityMap.replace(states((record) => this.bleState(record)))
    wifiCapacityMap.replace(states(this.wifiState))
  }

  /** Marks a device whose Bluetooth connection is changing; without `state` the mark is removed. */
  updateBleConnectState = ({ device, state }: { device: DeviceRecord; state?: ConnectState }) =>
    runInAction(() => {
      const marks = this.list.bleConnectStateMap
      const deviceId = getDeviceId(device)
      const record = this.find(device)
      const isOnline = bleNetStatusToCapacityState(record?.bleCapability?.netStatus) === CapacityState.online
      // Only a device in reach can be shown as being connected.
      if (!state || (state === ConnectState.connecting && record?.bleCapability && !isOnline)) {
        marks.delete(deviceId)
      } else {
        marks.set(deviceId, state)
      }
      if (isOnline) this.show(device, 'BLE')
    })

  // --- Bluetooth connections

  connectBleDevice = async (device: DeviceRecord, showTip = false): Promise<SdkResult> => {
    const { sdkBleDevices, bleCapacityMap } = this.list
    const seen = sdkBleDevices.find((entry) => isSameDevice(entry, device))
    if (!seen) {
      if (showTip) Toast.error(translate('找不到设备'))
      return { success: false }
    }
    const state = bleCapacityMap.get(getDeviceId(seen)) ?? CapacityState.offline
    if (isBLE(getItemForPk(seen.productKey)) && state >= CapacityState.connecting) return { success: true }

    const { session } = globals
    this.begun.set(getDeviceId(device), Date.now())
    return this.whileChanging(device, ConnectState.connecting, async (reports) => {
      const outcome = await connect(seen, 'BLE')
      if (session !== globals.session) return outcome
      // The SDK may have reported the new connection already, or even its loss.
      const isNews = outcome?.success ? !reports.includes(2) && reports.at(-1) !== 0 : !reports.length
      if (isNews) await this.updateNetStatus(device, outcome?.success ? 2 : 1, 'BLE')
      return outcome
    })
  }

  disconnectBleDevice = (device: DeviceRecord): Promise<SdkResult> =>
    this.whileChanging(device, ConnectState.disconnecting, async (reports) => {
      const outcome = await disconnect({ id: this.list.getSdkId(device) }, 'BLE')
      if (!outcome?.success) return outcome
      if (!reports.length) await this.updateNetStatus(device, 1, 'BLE')
      return outcome
    })

  /** Marks the device while `run` is under way. */
  private async whileChanging(
    device: DeviceRecord,
    state: ConnectState,
    run: (reports: number[]) => Promise<SdkResult>,
  ) {
    const deviceId = getDeviceId(device)
    // States that are reported meanwhile are more reliable than the SDK's answer.
    const reports = this.bleReports.get(deviceId) ?? []
    this.bleReports.set(deviceId, reports)
    this.updateBleConnectState({ device, state })
    try {
      return await run(reports)
    } finally {
      this.bleReports.delete(deviceId)
      this.updateBleConnectState({ device })
    }
  }

  /** Disconnects all devices. With `startedAt`, only those connected before that time and without an open panel. */
  disconnectAllBleDevice = (startedAt = Number.POSITIVE_INFINITY) => {
    const { activeDevice, sdkDeviceList } = this.list
    const isOpen = (device: DeviceRecord) =>
      startedAt < Number.POSITIVE_INFINITY && !!activeDevice && isSameDevice(device, activeDevice)
    const connected = sdkDeviceList.filter(
      (device) =>
        device.bleCapability?.netStatus === 2 &&
        (this.begun.get(getDeviceId(device)) ?? 0) < startedAt &&
        !isOpen(device),
    )
    for (const device of connected) void this.disconnectBleDevice(device)
    return connected.map(({ mac }) => mac)
  }

  /** Disconnects devices that are no longer the user's. */
  disconnectLost() {
    clearTimeout(this.lossTimer)
    const isWanted = () => !this.list.lockDisConnectLossDevice && isLoggedIn()
    if (!isWanted()) return
    this.lossTimer = setTimeout(() => {
      if (!isWanted()) return
      const { sdkDeviceList, serviceDeviceList } = this.list
      for (const device of sdkDeviceList) {
        const isListed = serviceDeviceList.some((entry) => isSameDevice(entry, device))
        if (device.bleCapability?.netStatus === 2 && !isListed) void this.disconnectBleDevice(device)
      }
    }, LOSS_DELAY)
  }

  /** Loads the state of a device from another maker's cloud. */
  thirdDeviceGetStatus = async (device: DeviceRecord): Promise<SdkResult> => {
    if (!device.did) return {}
    const answer = await queryDeviceStatus(device.did)
    const state = answer.success ? answer.data?.data : undefined
    if (state?.attrs) {
      this.list.stores.deviceData.deviceReportData({ device, data: { data: state.attrs } })
    }
    if (state && 'is_online' in state) void this.updateNetStatus(device, state.is_online ? 2 : 0, 'MQTT')
    return answer
  }
}
