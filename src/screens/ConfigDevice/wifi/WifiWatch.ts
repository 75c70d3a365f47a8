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

/** What one look at the phone's network has found; fields that it says nothing new of are missing. */
export interface WifiReading {
  enableWifi: boolean
  wifiSSID?: string
  key?: string
  hasLocationPermission?: boolean
  locationServiceEnable?: boolean
}

export type WifiWarning = 'wifi' | 'location' | 'locationPermission' | 'bluetoothPermission' | 'bluetooth'

/** Words of a system that keeps the name to itself. An iPhone's may be real names on other phones. */
const NO_NAMES = ['error', '<unknown ssid>']
const IPHONE_NO_NAMES = ['Wi-Fi', 'WLAN', ...NO_NAMES]

const isGranted = (key: PermissionKey) =>
  getPermissionStatus(key).then(
    (status) => status === 'granted',
    () => false,
  )

/** The phone’s present Wi-Fi; '' when it keeps the name to itself. */
export async function wifiName() {
  const name = await network.wifiName().catch(() => undefined)
  const none = Platform.OS === 'ios' ? IPHONE_NO_NAMES : NO_NAMES
  return name && !none.includes(name) ? name : ''
}

/** An appliance opens such a network by itself, until it knows the home's. */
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
  hasLooked = false

  /** The password remembered for the present network. */
  private saved = ''
  /** It stays while other readings of the same network come in. */
  private typed: { ssid: string; key: string } | undefined = undefined
  #looks = 0
  #hasAsked = false
  #isWatching = false

  readonly #usesBluetooth: boolean
  readonly #onRead: (reading: WifiReading) => void
  readonly #getLast: () => string | undefined

  /** `getLast` names the network that was chosen last, which stands for an appliance's own. */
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

  /** What the person should mend first. */
  get warning(): WifiWarning | undefined {
    const { wifiSSID } = this
    const first = (ways: [boolean, WifiWarning][]) => ways.find(([isFine]) => !isFine)?.[1]
    if (!this.hasLooked || (wifiSSID && !this.#usesBluetooth)) return undefined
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

  /** Returns the function that ends it. */
  watch() {
    this.#isWatching = true
    const stops = [
      network.onChange((state) => void this.read(state)),
      network.onWifi(() => void this.look()),
      phoneSwitches.onBluetooth(() => void this.checkBluetooth()),
      appLife.onStateChange((state) => {
        if (state !== 'active') return
        void this.look()
        void this.checkBluetooth()
      }),
    ]
    void this.checkBluetooth()
    return () => {
      this.#isWatching = false
      for (const stop of stops) stop()
    }
  }

  look = async () => this.read(await network.fetch())

  /** Asks for the location once more. */
  async askLocation() {
    await PermissionUtil.hasPermission({ key: 'LOCATION' })
    await this.look()
  }

  /** Looks overlap: only the latest one counts. */
  async read({ type }: NetworkState): Promise<unknown> {
    const look = ++this.#looks
    const take = (reading: WifiReading) => this.#isWatching && look === this.#looks && this.take(reading)
    runInAction(() => {
      this.hasLooked = true
    })
    if (type !== 'wifi') return take({ enableWifi: false, wifiSSID: '', key: '' })

    const asks = !this.#hasAsked
    const location = await this.checkLocation()
    // Others may have begun while the person was answering, without knowing the answer.
    if (asks && this.#hasAsked && look !== this.#looks) return this.#isWatching && this.look()
    const unknown = { enableWifi: true, wifiSSID: '', key: '', ...location }
    if (!location.hasLocationPermission) return take(unknown)
    const name = await wifiName()
    const isElsewhere = isHotspot(name)
    const wifiSSID = isElsewhere ? this.#getLast() : name
    if (!wifiSSID) return take({ ...unknown, enableWifi: !isElsewhere })
    take({ enableWifi: true, wifiSSID, key: await getSSIDPassword(wifiSSID), ...location })
  }

  private take({ key, ...reading }: WifiReading) {
    const isTyped = Boolean(reading.wifiSSID) && reading.wifiSSID === this.typed?.ssid
    // A half-typed password is none that a listener may act on.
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
      // A phone that doesn't tell counts as switched off.
    }
    runInAction(() => Object.assign(this, now))
  }
}
