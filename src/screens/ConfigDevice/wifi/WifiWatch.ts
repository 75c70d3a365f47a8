import { makeAutoObservable, runInAction } from 'mobx'
import { Platform } from 'react-native'
import { appLife } from '@/platform/appLife'
import { network } from '@/platform/network'
import type { NetworkState } from '@/platform/network/types'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { blePermissionKey, getPermissionStatus, type PermissionKey } from '@/services/permissions/status'
import { getConfig } from '@/services/products/productService'
import { getSSIDPassword } from '@/services/wifiPasswords'

/** The result of one check of the phone's Wi-Fi; fields without news are missing. */
export interface WifiReading {
  enableWifi: boolean
  wifiSSID?: string
  key?: string
  hasLocationPermission?: boolean
  locationServiceEnable?: boolean
}

export type WifiWarning = 'wifi' | 'location' | 'locationPermission' | 'bluetoothPermission' | 'bluetooth'

/** What phones report instead of the Wi-Fi's name when they hide it. The iPhone's words may be real names elsewhere. */
const NO_NAMES = ['error', '<unknown ssid>']
const IPHONE_NO_NAMES = ['Wi-Fi', 'WLAN', ...NO_NAMES]

const isGranted = (key: PermissionKey) =>
  getPermissionStatus(key).then(
    (status) => status === 'granted',
    () => false,
  )

/** Name of the phone's Wi-Fi; empty when the phone hides it. */
export async function wifiName() {
  const name = await network.wifiName().catch(() => undefined)
  const none = Platform.OS === 'ios' ? IPHONE_NO_NAMES : NO_NAMES
  return name && !none.includes(name) ? name : ''
}

/** Whether a Wi-Fi is the hotspot that an appliance opens until it has joined the home's Wi-Fi. */
const isHotspot = (name: string) =>
  getConfig().some(({ softAPSSIDPrefix: prefix }) => prefix && name.startsWith(prefix))

/** Follows the phone's Wi-Fi, and whatever keeps the app from seeing or using it. */
export class WifiWatch {
  wifiSSID = ''
  enableWifi = true
  hasLocationPermission = true
  locationServiceEnable = true
  bluetoothPermissions = true
  bluetoothOpen = true
  hasChecked = false

  /** The stored password of the present Wi-Fi. */
  private saved = ''
  /** The typed password, and the Wi-Fi that it belongs to. */
  private typed: { ssid: string; key: string } | undefined = undefined
  #checks = 0
  #hasAsked = false
  #isWatching = false

  readonly #usesBluetooth: boolean
  readonly #onRead: (reading: WifiReading) => void
  readonly #getLast: () => string | undefined

  /** `getLast` gives the Wi-Fi that was chosen last, which counts while the phone is in an appliance's hotspot. */
  constructor(
    usesBluetooth: boolean,
    onRead: (reading: WifiReading) => void,
    getLast: () => string | undefined,
  ) {
    this.#usesBluetooth = usesBluetooth
    this.#onRead = onRead
    this.#getLast = getLast
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get key() {
    return this.isTyped ? (this.typed?.key ?? '') : this.saved
  }

  private get isTyped() {
    return Boolean(this.wifiSSID) && this.typed?.ssid === this.wifiSSID
  }

  type(key: string) {
    this.typed = { ssid: this.wifiSSID, key }
  }

  /** The first problem that has to be solved. */
  get warning(): WifiWarning | undefined {
    const { wifiSSID } = this
    const first = (ways: [boolean, WifiWarning][]) => ways.find(([isFine]) => !isFine)?.[1]
    if (!this.hasChecked || (wifiSSID && !this.#usesBluetooth)) return undefined
    return wifiSSID
      ? first([
          [this.bluetoothPermissions, 'bluetoothPermission'],
          [this.bluetoothOpen, 'bluetooth'],
        ])
      : first([
          [this.enableWifi, 'wifi'],
          [this.locationServiceEnable, 'location'],
          [this.hasLocationPermission, 'locationPermission'],
        ])
  }

  /** Returns a function that stops it. */
  watch() {
    this.#isWatching = true
    const stops = [
      network.onChange((state) => void this.read(state)),
      network.onWifi(() => void this.check()),
      phoneSwitches.onBluetooth(() => void this.checkBluetooth()),
      appLife.onStateChange((state) => {
        if (state !== 'active') return
        void this.check()
        void this.checkBluetooth()
      }),
    ]
    void this.checkBluetooth()
    return () => {
      this.#isWatching = false
      for (const stop of stops) stop()
    }
  }

  check = async () => this.read(await network.fetch())

  /** Requests the permission for the location once more. */
  async askLocation() {
    await PermissionUtil.hasPermission({ key: 'LOCATION' })
    await this.check()
  }

  /** Checks may overlap: only the latest one counts. */
  async read({ type }: NetworkState): Promise<unknown> {
    const check = ++this.#checks
    const applyLatest = (reading: WifiReading) =>
      this.#isWatching && check === this.#checks && this.apply(reading)
    runInAction(() => {
      this.hasChecked = true
    })
    if (type !== 'wifi') return applyLatest({ enableWifi: false, wifiSSID: '', key: '' })

    const asks = !this.#hasAsked
    const location = await this.checkLocation()
    // Other checks may have begun while the question for permission was open, without knowing the answer.
    if (asks && this.#hasAsked && check !== this.#checks) return this.#isWatching && this.check()
    const unknown = { enableWifi: true, wifiSSID: '', key: '', ...location }
    if (!location.hasLocationPermission) return applyLatest(unknown)
    const name = await wifiName()
    const isElsewhere = isHotspot(name)
    const wifiSSID = isElsewhere ? this.#getLast() : name
    if (!wifiSSID) return applyLatest({ ...unknown, enableWifi: !isElsewhere })
    applyLatest({ enableWifi: true, wifiSSID, key: await getSSIDPassword(wifiSSID), ...location })
  }

  private apply({ key, ...reading }: WifiReading) {
    const isTyped = Boolean(reading.wifiSSID) && reading.wifiSSID === this.typed?.ssid
    // Listeners mustn't act on a half-typed password.
    this.#onRead(isTyped ? reading : { ...reading, key })
    Object.assign(this, reading)
    this.saved = key ?? ''
  }

  private async checkLocation() {
    const locationServiceEnable = await phoneSwitches.location().catch(() => false)
    if (!locationServiceEnable) {
      return { locationServiceEnable, hasLocationPermission: this.hasLocationPermission }
    }
    const asks = !this.#hasAsked
    this.#hasAsked = true
    const hasLocationPermission = asks
      ? (await PermissionUtil.hasPermission({ key: 'LOCATION' })).permission
      : await isGranted('LOCATION')
    return { locationServiceEnable, hasLocationPermission }
  }

  private async checkBluetooth() {
    if (!this.#usesBluetooth) return
    let now = { bluetoothPermissions: false, bluetoothOpen: false }
    try {
      const state = await phoneSwitches.bluetooth()
      const isAllowed =
        Platform.OS === 'ios'
          ? state !== 'unauthorized'
          : blePermissionKey() !== 'BLUETOOTH_SCAN' || (await isGranted('BLUETOOTH_SCAN'))
      now = { bluetoothPermissions: isAllowed, bluetoothOpen: state === 'on' }
    } catch {
      // Bluetooth counts as off when the phone gives no answer.
    }
    runInAction(() => Object.assign(this, now))
  }
}
