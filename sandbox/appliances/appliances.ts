import { families } from '../families/index.ts'
import { FORBIDDEN, Refusal } from '../http.ts'
import type { World } from '../world.ts'
import { Appliance, type ApplianceFields, type FirmwareType, type Right, type Upgrade } from './appliance.ts'
import type { FinishedTask } from './behaviour.ts'
import { Clock } from './clock.ts'
import { acceptedValues } from './kinds.ts'
import { newAppliances } from './laterProducts.ts'
import { type Points, same } from './points.ts'

/** Seconds that an appliance needs to install new firmware. */
export const UPGRADE_SECONDS = 8
/** Seconds that an update through the cloud waits in the queue. */
const QUEUE_SECONDS = 4

const isRunning = (upgrade?: Upgrade) => upgrade?.status === 'QUEUED' || upgrade?.status === 'IN_PROGRESS'

export interface Report {
  data?: Points
  alerts?: Record<string, boolean>
  faults?: Record<string, boolean>
}

/** Its methods are called after every change of an appliance. Each `Phone` is one, and sends the changes to the app. */
export interface Listener {
  report(appliance: Appliance, report: Report): void
  presence(appliance: Appliance): void
  bound(appliance: Appliance, uid: string, isBind: boolean): void
  upgrade(appliance: Appliance, type: FirmwareType): void
}

type TaskRecord = FinishedTask & { sno: string; productKey: string; mac: string; endedAt: number }

/**
 * Every appliance of the world. Whatever changes one (a command over Bluetooth or the cloud, a press on its own button,
 * its clock) goes through this class, which then calls all listeners.
 */
export class Appliances {
  readonly all = new Map<string, Appliance>()
  /** Finished pumpings and poured bottles, oldest first. */
  readonly finishedTasks: TaskRecord[] = []
  readonly clock: Clock
  readonly listeners = new Set<Listener>()
  private readonly world: World
  /** Seconds that `simulate` hasn't reached yet: a task that ends meanwhile has ended so long ago. */
  private secondsLeft = 0

  constructor(world: World) {
    this.world = world
    this.clock = new Clock(world, this.simulate)
    for (const { town, appliances } of families) {
      for (const fields of appliances) this.add({ ...fields, town })
    }
    for (const { town, language } of families) {
      for (const fields of newAppliances(language)) this.add({ ...fields, town })
    }
  }

  add(fields: ApplianceFields) {
    const appliance: Appliance = new Appliance(
      fields,
      (task) => {
        const { sno, productKey, mac } = appliance
        this.finishedTasks.push({
          ...task,
          sno,
          productKey,
          mac,
          endedAt: this.world.now() - this.secondsLeft * 1000,
        })
      },
      this.world.now(),
    )
    this.all.set(appliance.id, appliance)
    this.notify((listener) => listener.presence(appliance))
    return appliance
  }

  find = (productKey: string, mac: string) => this.all.get(mac.toUpperCase() + productKey)
  byDid = (did: string) => [...this.all.values()].find((appliance) => appliance.did === did)
  bySno = (sno: string) => [...this.all.values()].find((appliance) => appliance.sno === sno)
  of = (uid: string) => [...this.all.values()].filter((appliance) => appliance.users.has(uid))

  /** Carries out a command that has reached the appliance; it answers with a report, also of what it refused. */
  command(appliance: Appliance, values: Record<string, unknown>) {
    this.set(appliance, acceptedValues(appliance.model, values), Object.keys(values))
  }

  press(appliance: Appliance, button: string) {
    const pressed = appliance.model.behaviour.buttons[button]
    if (pressed) this.set(appliance, pressed(appliance.points))
  }

  /** Sets data points as the appliance itself does, read-only ones too. */
  set(appliance: Appliance, values: Points, commanded: string[] = []) {
    this.change(appliance, commanded, () => {
      Object.assign(appliance.points, values)
      appliance.model.behaviour.react(appliance.state, values)
    })
  }

  /**
   * Raises or clears a fault. It is named after the model's data point for faults; without one it is called "fault".
   */
  setFault(appliance: Appliance, on: boolean) {
    const name = ['fault', 'error', 'error_code'].find((point) => point in appliance.points) ?? 'fault'
    appliance.faults = { [name]: on }
    if (name in appliance.points) this.set(appliance, { [name]: on ? 1 : 0 })
    this.notify((listener) => listener.report(appliance, { faults: { [name]: on } }))
  }

  setReachable(appliance: Appliance, reachable: boolean) {
    appliance.reachable = reachable
    this.notify((listener) => listener.presence(appliance))
  }

  setNetwork(appliance: Appliance, up: boolean) {
    appliance.networkUp = up
    this.connectedAgain(appliance)
  }

  /** The appliance closes its hotspot while it tries to join a network, and opens it again if that fails. */
  tryToJoin(appliance: Appliance, isJoining: boolean) {
    appliance.isJoining = isJoining
    this.notify((listener) => listener.presence(appliance))
  }

  /** The appliance has got the name and password of a network and joined it. */
  join(appliance: Appliance, ssid: string) {
    appliance.ssid = ssid
    this.connectedAgain(appliance)
  }

  /** Gives an account a right to an appliance, or changes it. */
  grant(appliance: Appliance, uid: string, right: Right) {
    const known = appliance.users.get(uid)
    appliance.users.set(uid, right)
    if (!known) this.notify((listener) => listener.bound(appliance, uid, true))
  }

  /** Takes an account's right away. When the owner leaves, all leave, and the appliance can be added anew. */
  revoke(appliance: Appliance, uid: string) {
    const leaving = appliance.users.get(uid) === 'owner' ? [...appliance.users.keys()] : [uid]
    for (const user of leaving) {
      if (appliance.users.delete(user)) this.notify((listener) => listener.bound(appliance, user, false))
    }
    if (appliance.users.size === 0) appliance.ssid = appliance.ownNetwork
    for (const one of this.withMesh(appliance)) this.notify((listener) => listener.presence(one))
  }

  /** Offers newer firmware; `coerce` makes the update compulsory. */
  offer({ did, firmware }: Appliance, type: FirmwareType, version: string, coerce = false) {
    firmware[type].upgrade = undefined
    firmware[type].offered = {
      version,
      coerce,
      pushRecordId: `${did}-${type}`,
      notes: { zh: '连接更稳定，运行更安静。', en: 'Steadier connections and quieter operation.' },
    }
  }

  /**
   * Starts the offered firmware update; false when there is none or one runs. Through the cloud it waits in a queue
   * first, and fails when the appliance isn't online.
   */
  upgrade(appliance: Appliance, type: FirmwareType, isByCloud = false) {
    const firmware = appliance.firmware[type]
    if (!firmware.offered || isRunning(firmware.upgrade)) return false
    firmware.upgrade = isByCloud
      ? { status: 'QUEUED', seconds: -QUEUE_SECONDS, isByCloud }
      : { status: 'IN_PROGRESS', seconds: 0, isByCloud }
    this.notify((listener) => listener.upgrade(appliance, type))
    return true
  }

  stopUpgrade(appliance: Appliance, type: FirmwareType) {
    const { upgrade } = appliance.firmware[type]
    if (upgrade?.status !== 'IN_PROGRESS') return
    upgrade.status = 'FAILED'
    this.notify((listener) => listener.upgrade(appliance, type))
  }

  dispose() {
    this.clock.dispose()
    this.listeners.clear()
  }

  private simulate = (seconds: number) => {
    for (const appliance of this.all.values()) {
      this.change(appliance, [], () => {
        for (this.secondsLeft = seconds; this.secondsLeft > 0; ) {
          this.secondsLeft -= 1
          appliance.model.behaviour.second(appliance.state)
        }
      })
      for (const type of ['MCU', 'Module'] as const) this.upgradeGoesOn(appliance, type, seconds)
    }
  }

  private upgradeGoesOn(appliance: Appliance, type: FirmwareType, seconds: number) {
    const firmware = appliance.firmware[type]
    const { upgrade } = firmware
    if (!upgrade || !isRunning(upgrade)) return
    upgrade.seconds += seconds
    if (upgrade.seconds < 0) return
    if (upgrade.isByCloud && !appliance.online) upgrade.status = 'FAILED'
    else if (upgrade.seconds < UPGRADE_SECONDS) upgrade.status = 'IN_PROGRESS'
    else {
      upgrade.status = 'SUCCEEDED'
      firmware.soft = firmware.offered?.version ?? firmware.soft
      firmware.offered = undefined
    }
    this.notify((listener) => listener.upgrade(appliance, type))
  }

  /** Runs a change, then reports the data points that differ, and all that the command has named. */
  private change(appliance: Appliance, commanded: string[], run: () => void) {
    const before = { ...appliance.points }
    run()
    const data: Points = {}
    for (const [name, value] of Object.entries(appliance.points)) {
      if (commanded.includes(name) || !same(value, before[name])) data[name] = value
    }
    if (Object.keys(data).length === 0) return
    this.toCloud(appliance)
    this.notify((listener) => listener.report(appliance, { data }))
  }

  private connectedAgain(appliance: Appliance) {
    for (const one of this.withMesh(appliance)) {
      this.toCloud(one)
      this.notify((listener) => listener.presence(one))
    }
  }

  /** The appliance and, if it is a gateway, those in its mesh, which go online and offline with it. */
  private withMesh = (gateway: Appliance) => [
    gateway,
    ...[...this.all.values()].filter((appliance) => appliance.gateway === gateway),
  ]

  private toCloud(appliance: Appliance) {
    if (appliance.online) appliance.cloud = { points: { ...appliance.points }, time: this.world.now() }
  }

  private notify(call: (listener: Listener) => void) {
    for (const listener of [...this.listeners]) call(listener)
  }
}

export const appliances = (world: World) => world.slice('appliances', () => new Appliances(world))

/** Codes with which the cloud answers for an appliance that it can't reach, and for an unknown one. */
export const OFFLINE = 9042
export const UNKNOWN = 1000002

/** The appliance that a call to the cloud names; a refusal ends the call if the account has no such right. */
export function applianceFor(
  world: World,
  uid: string,
  productKey: string,
  mac: string,
  need: 'view' | 'control',
) {
  const appliance = appliances(world).find(productKey, mac)
  if (!appliance) throw new Refusal(UNKNOWN, 'No such appliance')
  const right = appliance.users.get(uid)
  if (!right || (need === 'control' && right === 'view')) throw new Refusal(FORBIDDEN, 'Not allowed')
  return appliance
}

/** Sends a command through the cloud. */
export function control(
  world: World,
  uid: string,
  productKey: string,
  mac: string,
  values: Record<string, unknown>,
) {
  const appliance = applianceFor(world, uid, productKey, mac, 'control')
  if (!appliance.online) throw new Refusal(OFFLINE, 'The appliance is offline')
  appliances(world).command(appliance, values)
}

/** The data points that last reached the cloud, enumerations by name, with the time of their arrival. */
export function cloudStatus(world: World, uid: string, productKey: string, mac: string) {
  const { model, cloud } = applianceFor(world, uid, productKey, mac, 'view')
  const values = Object.entries(cloud.points).map(([name, value]) => [
    name,
    model.points[name].names?.[Number(value)] ?? value,
  ])
  return { ...Object.fromEntries(values), status_time: cloud.time }
}

/** Makes the appliance report all its data points, alerts and faults. */
export function queryAll(world: World, uid: string, productKey: string, mac: string) {
  const appliance = applianceFor(world, uid, productKey, mac, 'view')
  if (!appliance.online) throw new Refusal(OFFLINE, 'The appliance is offline')
  const { points, alerts, faults } = appliance
  for (const listener of appliances(world).listeners)
    listener.report(appliance, { data: points, alerts, faults })
}
