import type { AutoSceneBody, ManualSceneBody, SceneAction } from '../src/services/rest/scenes.ts'
import type { Appliance } from './appliances/appliance.ts'
import { appliances, control, type Report } from './appliances/appliances.ts'
import { type Home, homes } from './homes.ts'
import { Refusal } from './http.ts'
import { texts } from './resources/externalServices.ts'
import { notices } from './resources/notices.ts'
import { DAYS, nextRun } from './resources/timers.ts'
import { weatherAt } from './resources/weather.ts'
import type { World } from './world.ts'

/** One condition as the server keeps it. */
type Condition = Record<string, any>

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE

const COMPARISONS: Record<string, (a: any, b: any) => boolean> = {
  '==': (a, b) => a === b,
  '!=': (a, b) => a !== b,
  '>': (a, b) => a > b,
  '<': (a, b) => a < b,
  '>=': (a, b) => a >= b,
  '<=': (a, b) => a <= b,
}

/** Scenes store numbers and switches as texts; names of enumeration values stay texts. */
function comparable(value: unknown) {
  const number = { true: 1, false: 0 }[String(value)] ?? Number(value)
  return Number.isNaN(number) ? String(value) : number
}

const compare = (value: unknown, opt: string, right: unknown) =>
  COMPARISONS[opt]?.(comparable(value), comparable(right)) ?? false

function reportedValue({ points, alerts, faults, model }: Appliance, name: string) {
  if (alerts[name] || faults[name]) return true
  const value = points[name]
  return model.points[name]?.names?.[Number(value)] ?? value
}

/** The sun rises at six and sets at six. */
const SUN: Record<string, string> = { sr: '06:00', ss: '18:00' }

/** The time of day at which a condition is met; undefined for all other kinds of conditions. */
function timing({ time, left, date = '', repeat = [], zone = 8 }: Condition) {
  const clock = time ?? SUN[left]
  return clock && { time: clock, date, repeat: (date ? [] : repeat.length ? repeat : DAYS).join(), zone }
}

/** When a condition with a time of day is first met after a moment, by the clock of its own zone; otherwise NaN. */
function nextMoment(condition: Condition, after: number) {
  const when = timing(condition)
  if (!when) return Number.NaN
  const shift = when.zone * HOUR
  const moment = nextRun(when, after + shift) - shift
  return moment > after ? moment : Number.NaN
}

const actsOnce = ({ time, date, repeat }: Condition) => time && !date && !repeat?.length

const conditionsOf = (scene: AutoSceneBody): Condition[] =>
  Object.entries(scene).flatMap(([name, list]) =>
    Array.isArray(list) && name.startsWith('condition') ? list : [],
  )

const UNREADABLE = 1400002

function readCommand(attrs: string) {
  try {
    return JSON.parse(attrs)
  } catch {
    return undefined
  }
}

/** The appliances behind a serial number or a group's id. */
function targets(world: World, home: Home, groupOrSno: string) {
  const group = home.rooms.flatMap(({ groups }) => groups).find(({ id }) => String(id) === groupOrSno)
  const snos = group?.snos ?? [groupOrSno]
  return homes(world)
    .contents(home)
    .filter(({ sno }) => snos.includes(sno))
}

/** Runs the scenes that somebody starts, and the automatic ones when their conditions are met. */
class SceneRuns {
  private readonly world: World
  private last: number
  /** Whether each condition was met at the last check: a scene starts when that changes to true. */
  private readonly wasMet = new WeakMap<Condition, boolean>()
  /** Timers without days or date that have run: they run only once. */
  private readonly hasRun = new WeakSet<Condition>()
  private readonly started = new WeakMap<AutoSceneBody, number>()

  constructor(world: World) {
    this.world = world
    this.last = world.now()
    const others = { presence() {}, bound() {}, upgrade() {} }
    appliances(world).listeners.add({ report: this.onReport, ...others })
    this.watch()
  }

  /** Call when a scene is saved or switched on: conditions that are met already don't start it. */
  begin(scene: AutoSceneBody) {
    for (const condition of conditionsOf(scene))
      this.wasMet.set(condition, this.isMet(condition, this.world.now()))
  }

  /** Carries out one step after the other; returns a failure from before the first pause. */
  start(home: Home, scene: ManualSceneBody | AutoSceneBody, uid: string, within: unknown[] = [scene]) {
    const actions = [...(scene.actions ?? [])].sort((a, b) => a.sort - b.sort)
    let failure: Refusal | undefined
    const goOn = (from: number, isDue: boolean) => {
      for (const [i, action] of actions.entries()) {
        if (i < from) continue
        if (action.delay > 0 && !(isDue && i === from)) {
          appliances(this.world).clock.after(action.delay, () => goOn(i, true))
          return
        }
        failure = this.act(home, action, uid, scene.name, within) ?? failure
      }
      notices(this.world).add(uid, {
        title: scene.name,
        sceneId: scene.id,
        noticeType: 2,
        extData: JSON.stringify({ msgResult: !failure }),
        read: true,
      })
    }
    goOn(0, false)
    return failure
  }

  private act(home: Home, action: SceneAction, uid: string, title: string, within: unknown[]) {
    const { type, manualSceneId, notice, controlDevice } = action
    if (type === 'manual_scene') {
      const scene = home.scenes.find(({ id }) => id === manualSceneId)
      // Scenes that start each other would never end.
      return scene && !within.includes(scene) ? this.start(home, scene, uid, [...within, scene]) : undefined
    }
    if (notice?.noticeType === 'notice') notices(this.world).add(uid, { title })
    else if (notice) {
      const text = `${notice.noticeType === 'tel' ? 'Call to' : 'To'} ${notice.targets}: ${title}`
      texts(this.world).push({ by: 'sms', text })
    }
    return controlDevice && this.command(home, controlDevice)
  }

  private command(home: Home, { groupOrSno, cmds }: NonNullable<SceneAction['controlDevice']>) {
    let failure: Refusal | undefined
    const attrs = readCommand(cmds[0].attrs)
    if (!attrs) return new Refusal(UNREADABLE, '指令无法读取')
    for (const { productKey, mac } of targets(this.world, home, String(groupOrSno))) {
      try {
        control(this.world, home.owner, productKey, mac, attrs)
      } catch (error) {
        if (!(error instanceof Refusal)) throw error
        // The other appliances of the group still get the command.
        failure = error
      }
    }
    return failure
  }

  // --- Conditions

  private isMet(condition: Condition, at: number) {
    const { sno, attrs, left, opt, right, latitude, longitude } = condition
    if (timing(condition)) return nextMoment(condition, at - MINUTE) <= at
    if (sno) {
      const appliance = appliances(this.world).bySno(sno)
      const holds = (one: Condition) => compare(reportedValue(appliance!, one.left), one.opt, one.right)
      return Boolean(appliance && attrs?.some((all: Condition[]) => all.every(holds)))
    }
    // Conditions without a value to compare, such as a geofence, are only noticed by phones.
    if (!left) return false
    const { temperature, humidity, pm25 } = weatherAt(this.world, latitude, longitude)
    const value = { tmp: temperature, hum: humidity, pm25 }[left as string]
    return value !== undefined && compare(value, opt, right)
  }

  private get waiting() {
    return homes(this.world).all.flatMap((home) =>
      home.autoScenes.filter(({ open }) => open).map((scene) => ({ home, scene })),
    )
  }

  /** One condition has come true; when all are needed, the others have to be met as well. */
  private trigger(home: Home, scene: AutoSceneBody, condition: Condition, at: number) {
    const others = conditionsOf(scene).filter((other) => other !== condition)
    if (scene.also && !others.every((other) => this.isMet(other, at))) return
    // A scene starts once a second at most: two of its conditions may be met at once, and scenes may start each other.
    if (this.world.now() - (this.started.get(scene) ?? 0) < SECOND) return
    this.started.set(scene, this.world.now())
    this.start(home, scene, home.owner)
  }

  private check(isIncluded: (condition: Condition) => boolean) {
    const now = this.world.now()
    for (const { home, scene } of this.waiting) {
      for (const condition of conditionsOf(scene).filter((one) => !timing(one) && isIncluded(one))) {
        const before = this.wasMet.get(condition)
        const isMet = this.isMet(condition, now)
        this.wasMet.set(condition, isMet)
        if (isMet && !before) this.trigger(home, scene, condition, now)
      }
    }
  }

  private onReport = ({ sno }: Appliance, _report: Report) => this.check((condition) => condition.sno === sno)

  private watch = () => {
    const now = this.world.now()
    const { last } = this
    this.last = now
    for (const { home, scene } of this.waiting) {
      for (const condition of conditionsOf(scene)) {
        const moment = nextMoment(condition, last)
        if (!(moment <= now) || this.hasRun.has(condition)) continue
        if (actsOnce(condition)) this.hasRun.add(condition)
        this.trigger(home, scene, condition, moment)
      }
    }
    this.check(({ sno }) => !sno)
    appliances(this.world).clock.after(SECOND, this.watch)
  }
}

export const sceneRuns = (world: World) => world.slice('sceneRuns', () => new SceneRuns(world))
