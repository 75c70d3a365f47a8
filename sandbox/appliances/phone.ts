import type { TransportName } from '../../src/services/device/types.ts'
import { accounts } from '../accounts.ts'
import { familyOf, familySpeaking } from '../families/index.ts'
import { type Fault, hold, ordersOf } from '../orders.ts'
import type { World } from '../world.ts'
import type { Appliance, FirmwareType } from './appliance.ts'
import { type Appliances, appliances, type Listener, type Report, UPGRADE_SECONDS } from './appliances.ts'
import { NOT_LOGGED_IN, REFUSED, SdkFailure, SESSION_ENDED, UNKNOWN_CALL, UNREACHABLE } from './failures.ts'
import { type Args, calls } from './phoneCalls.ts'

const TRANSPORTS: TransportName[] = ['BLE', 'LAN', 'MQTT']

/**
 * One phone with its device SDK: the appliances in reach, the connections to them, and the account that is logged in.
 * It listens to all appliances, and sends the app the events that a real phone in its place would send.
 */
export class Phone implements Listener {
  readonly world: World
  readonly appliances: Appliances
  readonly send: (event: string, payload: unknown) => void
  uid = ''
  /** Where it is: Bluetooth and the local network reach no further. */
  private town: string
  started = false
  scanning = false
  /** Whether the phone has Internet. */
  network = true
  /** Name of the Wi-Fi that the phone has joined. */
  wifi = ''
  /** Names of the appliances' hotspots around it, as last sent to the app. */
  private hotspots = ''
  /** Passwords of the Wi-Fi networks around it, by name; empty until the app has sent them. */
  readonly routers = new Map<string, string>()
  /** Counts up whenever the app stops provisioning. */
  stops = 0
  /** Keys of the products that the app has started the SDK with. */
  readonly products = new Set<string>()
  private readonly links = new Set<string>()
  /** Transport states of the listed appliances, as last sent to the app. */
  private readonly sentStates = new Map<string, string[]>()
  private readonly upgrades = new Map<string, (failure?: SdkFailure) => void>()
  private listPlanned = false

  constructor(world: World, send: (event: string, payload: unknown) => void, language?: string) {
    this.world = world
    this.send = send
    this.town = familySpeaking(language).town
    this.appliances = appliances(world)
    this.appliances.listeners.add(this)
  }

  /**
   * Carries out a call of the app; rejects with an `SdkFailure`. A test orders trouble under the path
   * "sdk/<method>/<appliance id>/<transport>", of which any part will do.
   */
  async call(method: string, args: Args, again = false): Promise<unknown> {
    const path = ['sdk', method, args.id, args.type].filter(Boolean).join('/')
    const allOrders = ordersOf(this.world)
    allOrders.calls.push({ method: 'SDK', path })
    await this.applyFault(allOrders.next(path))
    if (!(method in calls)) throw new SdkFailure(UNKNOWN_CALL, `The simulated SDK has no call ${method}`)
    return calls[method](this, args, again)
  }

  /** Makes a call late, or makes it fail, as `fault` says. */
  async applyFault(fault?: Fault) {
    await hold(fault, this.wait)
    if (fault?.code) throw new SdkFailure(fault.code, fault.message ?? 'Failed, as a test has ordered')
  }

  /** Logs an account in, and moves the phone to the town of its family; with an empty `uid` nobody is logged in. */
  setAccount(uid: string) {
    this.uid = uid
    this.town = familyOf(uid)?.town ?? this.town
    this.updateAll()
  }

  leave() {
    this.appliances.listeners.delete(this)
  }

  wait = (delay: number) => this.appliances.clock.wait(delay)

  // --- As a listener: passes changes on to the app

  report(appliance: Appliance, report: Report) {
    if (!this.mayUse(appliance)) return
    if (TRANSPORTS.some((type) => this.netStatus(appliance, type) === 2)) this.sendReport(appliance, report)
  }

  presence(appliance: Appliance) {
    if (!this.started) return
    this.sendHotspots()
    if (!appliance.reachable) this.lose(appliance)
    if (this.sentStates.has(appliance.id)) this.sendStates(appliance)
    this.planList()
  }

  bound(appliance: Appliance, uid: string, isBind: boolean) {
    if (uid !== this.uid || !this.started) return
    this.send('DeviceBindStateListener', { did: appliance.did, isBind })
    this.presence(appliance)
  }

  upgrade(appliance: Appliance, type: FirmwareType) {
    const { upgrade } = appliance.firmware[type]
    if (!upgrade || !this.upgrades.has(`${type}/${appliance.id}`)) return
    const share = Math.min(1, upgrade.seconds / UPGRADE_SECONDS)
    const stage = share === 0 ? 'CheckingDeviceVersion' : share < 0.4 ? 'Downloading' : 'Transferring'
    const event = `QenOTAEvent${upgrade.status === 'SUCCEEDED' ? 'Finish' : stage}`
    const data = { percentage: Math.round(share * 100), event }
    this.send('QenOTAProgressEvent', { device: this.record(appliance), data })
    if (upgrade.status === 'SUCCEEDED') this.endUpgrade(appliance, type)
  }

  updateAll() {
    for (const appliance of this.appliances.all.values()) this.presence(appliance)
  }

  // --- For the app's calls (phoneCalls.ts)

  /**
   * The appliance, whoever owns it: over Bluetooth it lets everybody near connect, which gives no right to anything.
   */
  near(id: string) {
    const appliance = this.appliances.all.get(id)
    if (!appliance) throw new SdkFailure(REFUSED, 'No such appliance')
    return appliance
  }

  /** An appliance that the user may use: their own, a shared one, or one that nobody has bound. */
  get(id: string) {
    const appliance = this.near(id)
    if (!this.mayUse(appliance)) throw new SdkFailure(REFUSED, 'No such appliance')
    return appliance
  }

  /** Like `get`, for calls that change the appliance. */
  getToChange(id: string) {
    const appliance = this.get(id)
    if (appliance.users.get(this.uid) === 'view') throw new SdkFailure(REFUSED, 'Shared for reading only')
    return appliance
  }

  private mayUse = ({ users }: Appliance) => users.size === 0 || users.has(this.uid)

  visible = () =>
    [...this.appliances.all.values()].filter(
      (appliance) =>
        this.products.has(appliance.productKey) &&
        (appliance.users.has(this.uid) ||
          this.netStatus(appliance, 'BLE') + this.netStatus(appliance, 'LAN') > 0),
    )

  link(appliance: Appliance, type: TransportName) {
    this.links.add(`${type}/${appliance.id}`)
    this.presence(appliance)
  }

  unlink(appliance: Appliance, type: TransportName) {
    this.links.delete(`${type}/${appliance.id}`)
    this.presence(appliance)
  }

  unlinkAll() {
    this.links.clear()
    this.updateAll()
  }

  checkSession() {
    if (!this.uid) throw new SdkFailure(NOT_LOGGED_IN, 'Not logged in')
    if (!accounts(this.world).all.has(this.uid)) throw new SdkFailure(SESSION_ENDED, 'The session has ended')
  }

  checkReach(appliance: Appliance, type: TransportName, least: 1 | 2) {
    if (this.netStatus(appliance, type) < least) throw new SdkFailure(UNREACHABLE, 'Out of reach')
  }

  sendReport(appliance: Appliance, data: Report) {
    this.send('DeviceDataListener', { device: this.record(appliance), data })
  }

  /** Sends the app the transport states that have changed, or all of them. */
  sendStates(appliance: Appliance, all = false) {
    const device = this.record(appliance)
    const before = this.sentStates.get(appliance.id)
    const now = this.states(appliance)
    this.sentStates.set(appliance.id, now)
    for (const [i, type] of TRANSPORTS.entries()) {
      if (!all && before?.[i] === now[i]) continue
      const { netStatus: state, isLogin } = this.capability(appliance, type)
      this.send('DeviceStateListener', { device, state, isLogin, type })
    }
  }

  private sendHotspots() {
    const near = [...this.appliances.all.values()].filter(this.isNear)
    const names = near.map(({ hotspot }) => hotspot).filter(Boolean)
    if (names.join() === this.hotspots) return
    this.hotspots = names.join()
    this.send('HotspotsListener', names)
  }

  /** Sends the app a new list of appliances soon: changes that come together share one. */
  planList() {
    if (this.listPlanned || !this.started) return
    this.listPlanned = true
    this.appliances.clock.after(30, () => {
      this.listPlanned = false
      const visible = this.visible()
      for (const appliance of visible) this.sentStates.set(appliance.id, this.states(appliance))
      this.send('DeviceListListener', visible.map(this.record))
    })
  }

  /** Resolves when the update is installed; rejects when there is none, it is cancelled or the connection is lost. */
  runUpgrade(appliance: Appliance, type: FirmwareType) {
    return new Promise<void>((resolve, reject) => {
      this.upgrades.set(`${type}/${appliance.id}`, (failure) => (failure ? reject(failure) : resolve()))
      if (!this.appliances.upgrade(appliance, type)) {
        this.endUpgrade(appliance, type, new SdkFailure(REFUSED, 'There is no update to install'))
      }
    })
  }

  breakUpgrade(appliance: Appliance, type: FirmwareType, failure: SdkFailure) {
    if (!this.endUpgrade(appliance, type, failure)) return
    this.appliances.stopUpgrade(appliance, type)
  }

  /** The appliance as the SDK describes it. */
  record = (appliance: Appliance) => {
    const { id, mac, productKey, did, users, ssid, model } = appliance
    // Other people's appliances nearby are listed, too, but without the names that their owners gave them.
    const { alias, remark } = this.mayUse(appliance) ? appliance : { alias: '', remark: '' }
    const bleCapability = {
      ...this.capability(appliance, 'BLE'),
      profile: { configured: model.wifi ? ssid !== '' : users.size > 0 },
    }
    const lanCapability = this.capability(appliance, 'LAN')
    const mqttCapability = this.capability(appliance, 'MQTT')
    const netStatus = Math.max(bleCapability.netStatus, lanCapability.netStatus, mqttCapability.netStatus)
    const isLAN = lanCapability.netStatus > 0
    return {
      id,
      mac,
      productKey,
      did,
      alias,
      remark,
      isBind: users.has(this.uid),
      isSubscribed: mqttCapability.isLogin,
      isOnline: netStatus > 0,
      netStatus,
      isLAN,
      ip: isLAN ? `192.168.1.${2 + (Number.parseInt(mac.slice(-4), 16) % 250)}` : '',
      bleWorkStatus: users.size ? 0 : 1,
      bleCapability,
      lanCapability,
      mqttCapability,
    }
  }

  private capability = (appliance: Appliance, type: TransportName) => ({
    netStatus: this.netStatus(appliance, type),
    isLogin: this.links.has(`${type}/${appliance.id}`),
  })

  private states = (appliance: Appliance) =>
    TRANSPORTS.map((type) => JSON.stringify(this.capability(appliance, type)))

  isNear = ({ reachable, town }: Appliance) => reachable && (!town || town === this.town)

  private netStatus(appliance: Appliance, type: TransportName) {
    const linked = this.links.has(`${type}/${appliance.id}`)
    const { ways } = appliance.model
    const there = {
      BLE: this.isNear(appliance) && !ways && (this.scanning || linked),
      LAN: this.isNear(appliance) && this.network && appliance.online && !ways?.includes('cellular'),
      MQTT: this.network && appliance.online && appliance.users.has(this.uid),
    }
    return there[type] ? (linked ? 2 : 1) : 0
  }

  private lose(appliance: Appliance) {
    for (const type of ['BLE', 'LAN']) this.links.delete(`${type}/${appliance.id}`)
    for (const type of ['MCU', 'Module'] as const) {
      this.breakUpgrade(appliance, type, new SdkFailure(UNREACHABLE, 'The connection was lost'))
    }
  }

  private endUpgrade(appliance: Appliance, type: FirmwareType, failure?: SdkFailure) {
    const key = `${type}/${appliance.id}`
    const end = this.upgrades.get(key)
    this.upgrades.delete(key)
    end?.(failure)
    return end !== undefined
  }
}
