import { createHash } from 'node:crypto'
import type { Words } from '../language.ts'
import type { State } from './behaviour.ts'
import type { Kind } from './kinds.ts'
import { type Points, startValues } from './points.ts'

/**
 * How an appliance without Bluetooth gets online: the phone joins its hotspot, or broadcasts the home's Wi-Fi to it;
 * with a cable or a SIM card it is online from the start.
 */
export type Way = 'hotspot' | 'broadcast' | 'cable' | 'cellular'

/** A product of which the sandbox has appliances. */
export interface Model extends Kind {
  productKey: string
  name: Words
  /** Joins a Wi-Fi network and the cloud; the others only use Bluetooth. */
  wifi: boolean
  hotspotPrefix: string
  ways?: Way[]
  moduleType: number
}

/** What an account may do with an appliance: the one that bound it, and those it is shared with. */
export type Right = 'owner' | 'control' | 'view'

export type FirmwareType = 'MCU' | 'Module'

export interface Upgrade {
  status: 'QUEUED' | 'IN_PROGRESS' | 'SUCCEEDED' | 'FAILED'
  /** Seconds since it began; negative while it waits in the queue. */
  seconds: number
  isByCloud: boolean
}

interface Firmware {
  soft: string
  hard: string
  /** A newer version that the maker offers. */
  offered?: { version: string; notes: Record<string, string>; pushRecordId: string; coerce: boolean }
  upgrade?: Upgrade
}

export interface ApplianceFields {
  /** Twelve hexadecimal digits in upper case. */
  mac: string
  model: Model
  did?: string
  sno?: string
  users?: Record<string, Right>
  /** The Wi-Fi network it has joined; '' for one that has not been set up. */
  ssid?: string
  reachable?: boolean
  /** Bluetooth reaches it only from phones in this town; without one, from all. */
  town?: string
  points?: Points
  /** The gateway of its mesh, which is its only way to the cloud. */
  gateway?: Appliance
}

/** One appliance. Only `Appliances` changes its state, since it calls the listeners after each change. */
export class Appliance {
  readonly mac: string
  readonly productKey: string
  /** Its id in the device SDK: MAC and product key. */
  readonly id: string
  readonly model: Model
  /** `did` is its id in the cloud, `sno` its serial number. */
  readonly did: string
  readonly sno: string
  readonly users = new Map<string, Right>()
  alias = ''
  remark = ''
  readonly state: State
  faults: Record<string, boolean> = {}
  alerts: Record<string, boolean> = {}
  /** Close enough to the phone for Bluetooth. */
  reachable: boolean
  readonly town?: string
  readonly gateway?: Appliance
  ssid: string
  /** Trying to join a network; its hotspot is closed meanwhile. */
  isJoining = false
  /** Whether its network is connected to the cloud. */
  networkUp = true
  readonly firmware: Record<FirmwareType, Firmware>
  /** The last state that reached the cloud, and when, in milliseconds. */
  cloud: { points: Points; time: number }

  constructor(fields: ApplianceFields, done: State['done'], now: number) {
    this.mac = fields.mac
    this.model = fields.model
    this.productKey = fields.model.productKey
    this.id = fields.mac + this.productKey
    this.did = fields.did ?? createHash('md5').update(fields.mac).digest('hex').slice(0, 22)
    this.sno = fields.sno ?? `SN${fields.mac}`
    for (const [uid, right] of Object.entries(fields.users ?? {})) this.users.set(uid, right)
    this.reachable = fields.reachable ?? true
    this.town = fields.town
    this.gateway = fields.gateway
    this.ssid = fields.ssid ?? this.ownNetwork
    this.state = {
      points: { ...startValues(fields.model.points), ...fields.points },
      memory: {},
      done,
    }
    this.firmware = { MCU: { soft: '1.0.2', hard: '1.0' }, Module: { soft: '2.1.0', hard: '1.0' } }
    this.cloud = { points: { ...this.state.points }, time: now }
  }

  get points() {
    return this.state.points
  }

  /** "cable" or "cellular" for an appliance that is online without being set up; otherwise ''. */
  get ownNetwork() {
    return this.model.ways?.find((way) => way === 'cable' || way === 'cellular') ?? ''
  }

  /** Name of the hotspot that it opens until it has joined a network; '' while there is none. */
  get hotspot() {
    const isOpen = this.model.ways?.includes('hotspot') && !this.ssid && !this.isJoining
    return isOpen ? this.model.hotspotPrefix + this.mac.slice(-4) : ''
  }

  /** Reachable through the cloud. */
  get online(): boolean {
    return this.model.wifi && this.ssid !== '' && this.networkUp && this.gateway?.online !== false
  }

  get owner() {
    return [...this.users].find(([, right]) => right === 'owner')?.[0]
  }
}
