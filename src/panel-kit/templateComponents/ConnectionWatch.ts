import { makeAutoObservable, observableRef, reaction, runInAction, when } from 'mobx'
import { wait } from '@/config/utils/wait'
import { appLife } from '@/platform/appLife'
import { debugLog } from '@/services/debugLog'
import { CapacityState, ConnectState, sortCapacityUse } from '@/services/device/capacity'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { isSupportBLEControl } from '@/services/products/abilities'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import type { RootStores } from '@/stores/registry'

export type ConnectionNotice =
  'bleConnecting' | 'bleFailure' | 'bleOffline' | 'wifiConnecting' | 'wifiFailure' | 'offline'

interface Capacity {
  name: 'BLE' | 'WIFI'
  state: CapacityState
  netStatus: number
  level: number
}

const { offline, online, inPreparation, connecting, controllable } = CapacityState

/** Milliseconds that a new state must last before it changes the notice, unless it is offline or controllable. */
const SETTLE_TIME = 1000
const RETRY_PAUSE = 2000
/** An attempt that fails within these milliseconds was only made too early, and is repeated. */
const QUICK_FAILURE = 2000
const MAX_RETRIES = 10

/** Watches the connection of a panel's device, connects it by Bluetooth and chooses the notice to show. */
export class ConnectionWatch {
  notice: ConnectionNotice | undefined = undefined
  /** Checks for newer firmware; set by DeviceCapacityModal. */
  checkFirmware: () => void = () => {}
  /** Hides the notices of an offline device, but no others. */
  silentOffline = false
  device: DeviceRecord

  readonly #stores: RootStores
  readonly #supportBleCtrl: boolean
  #autoConnectBle = true
  #oldCapacity: Capacity
  #decisions = 0
  #isConnecting = false
  #closed = false
  #shownAt = 0
  /** When the app last came to the front. */
  #returnedAt = 0

  constructor(stores: RootStores, device: DeviceRecord) {
    this.#stores = stores
    this.device = device
    this.#supportBleCtrl = isSupportBLEControl(getItemCoveringPk(device.productKey) ?? undefined)
    this.#oldCapacity = this.capacity
    makeAutoObservable(
      this,
      { device: observableRef, checkFirmware: false, silentOffline: false },
      { autoBind: true },
    )
  }

  /** Returns the function that stops watching. */
  start() {
    this.#closed = false
    const { groupID, isVirtual } = this.device
    const stops =
      groupID || isVirtual
        ? []
        : [
            reaction(() => this.pair.map(({ state }) => state).join(), this.decide, {
              fireImmediately: true,
            }),
            appLife.onStateChange((state) => state === 'active' && this.onReturn()),
          ]
    return () => {
      this.#closed = true
      for (const stop of stops) stop()
    }
  }

  /** No connection is made in the background, and one that failed there may work now. */
  private onReturn() {
    this.#returnedAt = Date.now()
    this.#oldCapacity = this.capacity
    if (this.isFailureShown) this.show(undefined)
    void this.decide()
  }

  // --- Connections

  private get pair(): [ble: Capacity, wifi: Capacity] {
    const { bleCapacityMap, wifiCapacityMap, bleConnectStateMap } = this.#stores.deviceList
    const deviceId = getDeviceId(this.device)
    const wifi = wifiCapacityMap.get(deviceId) ?? offline
    let ble: CapacityState = bleCapacityMap.get(deviceId) ?? offline
    if (ble === online && bleConnectStateMap.get(deviceId) === ConnectState.connecting) ble = connecting
    return [
      { name: 'BLE', state: ble, netStatus: ble, level: 1 },
      { name: 'WIFI', state: wifi, netStatus: wifi, level: 0 },
    ]
  }

  get capacity(): Capacity {
    const [ble, wifi] = this.pair
    if (this.device.isVirtual) return { name: 'WIFI', state: offline, netStatus: 0, level: 0 }
    const busy = [wifi, ble].find(({ state }) => state === connecting)
    if (busy) return busy
    const [best] = [ble, wifi].sort(sortCapacityUse)
    return best === wifi && wifi.state === inPreparation && ble.state > offline ? ble : best
  }

  private get isControllable() {
    return this.pair.some(({ state }) => state === controllable)
  }

  get isOnline() {
    return this.capacity.state !== offline
  }

  // --- Notices

  private show(notice: ConnectionNotice | undefined) {
    if (this.#closed) return
    if (notice === 'bleConnecting' && !this.#supportBleCtrl) return
    if (this.#shownAt && notice !== 'bleConnecting') {
      debugLog.log(`蓝牙连接中弹窗隐藏${Date.now()};耗时${Date.now() - this.#shownAt}`)
      this.#shownAt = 0
    } else if (notice === 'bleConnecting') {
      this.#shownAt = Date.now()
      debugLog.log(`蓝牙连接中弹窗${this.#shownAt}`)
    }
    const isQuiet = this.silentOffline && (notice === 'offline' || notice === 'bleOffline')
    this.notice = isQuiet ? undefined : notice
  }

  /** A failure is shown until the user has answered it, or the device can be controlled after all. */
  private get isFailureShown() {
    return this.notice === 'bleFailure' || this.notice === 'wifiFailure'
  }

  /** Reacts to the current state. Of several calls in progress only the latest changes the notice. */
  private async decide() {
    if (this.device.isVirtual) return
    const decision = ++this.#decisions
    const isCurrent = () => decision === this.#decisions && !this.#closed
    const now = this.capacity
    // Without delay, since somebody may want to stop the appliance: the notice covers its panel, so it disappears as
    // soon as the appliance can be controlled, and Bluetooth connects as soon as it is in range.
    if (now.state === controllable) this.show(undefined)
    else if (this.isToBeConnected(now)) void this.connectBle()
    if (now.state !== offline) {
      await wait(SETTLE_TIME)
      if (!isCurrent()) return
      this.checkFirmware()
    }
    runInAction(() => this.conclude(now))
  }

  private isToBeConnected({ name, state }: Capacity) {
    const isWanted = this.#autoConnectBle && !this.isFailureShown && this.#oldCapacity.state !== connecting
    return isWanted && name === 'BLE' && state === online && this.isBound
  }

  private conclude(now: Capacity) {
    const old = this.#oldCapacity
    if (now.state === controllable || this.isFailureShown) {
      this.#oldCapacity = now
    } else if (now.state === connecting) {
      this.show(now.name === 'BLE' ? 'bleConnecting' : 'wifiConnecting')
    } else if (old.state === connecting) {
      this.show(old.name === 'BLE' ? 'bleFailure' : 'wifiFailure')
    } else if (now.state === inPreparation) {
      this.show('wifiConnecting')
    } else if (now.state === offline) {
      this.show('offline')
    } else if (now.name === 'BLE' && now.state === online && this.isBound) {
      this.show('bleConnecting')
    } else {
      this.show(undefined)
      this.#oldCapacity = now
    }
  }

  private get isBound() {
    const { deviceIsInUnbindMap, serviceDeviceList } = this.#stores.deviceList
    return (
      !deviceIsInUnbindMap(this.device) && serviceDeviceList.some((entry) => isSameDevice(entry, this.device))
    )
  }

  // --- Bluetooth

  stopAutoConnectBle() {
    this.#autoConnectBle = false
  }

  startAutoConnectBle() {
    this.#autoConnectBle = true
    void this.decide()
  }

  private get isSeen() {
    return this.#stores.deviceList.sdkBleDevices.some((entry) => isSameDevice(entry, this.device))
  }

  /** Right after the app's start the phone hasn't found the appliance yet. */
  private untilSeen = () => when(() => this.isSeen, { timeout: RETRY_PAUSE }).catch(() => {})

  /** An appliance that works over Wi-Fi meanwhile needs no Bluetooth. */
  private get mayConnect() {
    return !this.#closed && appLife.state() !== 'background' && !this.isControllable
  }

  private async connectBle() {
    if (this.#isConnecting || !this.#supportBleCtrl) return
    this.#isConnecting = true
    try {
      for (let retries = 0; this.mayConnect; retries++) {
        const begin = Date.now()
        const { success } = await this.#stores.deviceList.connectBleDevice(this.device)
        if (success) {
          // If the device is offline again by now, `decide` has already shown that.
          if (this.isOnline) this.show(undefined)
          return
        }
        if (!this.mayConnect) return
        if (Date.now() - Math.max(begin, this.#returnedAt) >= QUICK_FAILURE || retries >= MAX_RETRIES) {
          this.show('bleFailure')
          return
        }
        await (this.isSeen ? wait(RETRY_PAUSE) : this.untilSeen())
      }
    } finally {
      this.#isConnecting = false
    }
  }

  // --- The buttons of a failure

  exit() {
    navigation.goBack()
  }

  /** Tries both Bluetooth and Wi-Fi, if the device can be reached by them. */
  retry() {
    const { data, setDeviceSubscribe } = this.#stores.deviceList
    if (!data.some((entry) => isSameDevice(entry, this.device))) return this.exit()
    const [ble, wifi] = this.pair
    this.#oldCapacity = this.capacity
    if (wifi.state === inPreparation) setDeviceSubscribe(this.device)
    if (this.isControllable) this.show(undefined)
    else if (ble.state !== offline && this.#supportBleCtrl) {
      this.show('bleConnecting')
      if (ble.state !== connecting) void this.connectBle()
    } else if (wifi.state !== offline) this.show('wifiConnecting')
    else this.show(this.notice === 'bleFailure' ? 'bleOffline' : 'offline')
  }
}
