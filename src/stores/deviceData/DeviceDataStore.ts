import { makeAutoObservable, type ObservableMap, observable, observableRef, observableShallow } from 'mobx'
import { appLife } from '@/platform/appLife'
import { alramInfoSort, isSameAlarm } from '@/services/device/alarms'
import { getDeviceId } from '@/services/device/identity'
import type { AlarmInfo, DeviceIdentity, DeviceRecord, DeviceReport } from '@/services/device/types'
import { isAtWork } from '@/services/device/work'
import { logPage } from '@/services/rest/device'
import { accepted, answered, type PendingCommand, pendingCommand, withCommands } from './commands'

type Values = Record<string, any>

/** What is known of one appliance. An entry is replaced by every report, never changed. */
export interface DeviceDataEntry {
  /** What it has reported since it was connected, under the values of pending commands. Only this may be acted on. */
  data: Values
  /** What it reported earlier: only for display, through `lastKnown`. */
  seen: Values
  alerts: Values
  faults: Values
  /** Milliseconds since 1970. */
  updateTime: number
  /** It hasn't reported its full state since it was connected. */
  loading: boolean
  /** The latest change is a command's, which the appliance has not answered yet. */
  fromCmd?: boolean
  /** The values of that command. */
  sourceData?: Values
}

/** All that an appliance has told, however long ago: for cards and widgets, which also show what is out of reach. */
export const lastKnown = (entry?: DeviceDataEntry): Values => ({ ...entry?.seen, ...entry?.data })

/** What has passed between an appliance and the app since it was connected. */
interface Link {
  told: Values
  /** Commands that no report has answered yet, the earliest first. */
  commands: PendingCommand[]
  /** How many requests for its state it has acknowledged. */
  answers: number
}

interface LogQuery {
  device: DeviceIdentity
  size?: number
  current?: number
  startTime?: unknown
  endTime?: unknown
  /** Keeps the records that have one of these values. */
  dataPoints?: { key: string; value: unknown }[]
  logType?: number
}

/** Reports that come within this time are shown together: nobody can tell them apart, and each costs a drawing. */
const FRAME = 16
/** So long after an appliance has taken a command, a report may still be the answer to an earlier one. */
const LATE_ANSWER = 2000

/** The latest values, alerts and faults of every appliance. */
export class DeviceDataStore {
  readonly persisted = { data: 'map' } as const
  /** An appliance tells its password anew in every run. */
  readonly unsaved = ['password']

  /** By `deviceId`. Whoever reads one entry hears of that appliance alone. */
  data: ObservableMap<string, DeviceDataEntry> = observable.map({}, { deep: false })
  /** The most urgent first. */
  alarmQueue: AlarmInfo[] = []

  /** By `deviceId`. */
  readonly #links = new Map<string, Link>()
  /** Entries that the next frame will show. */
  readonly #fresh = new Map<string, DeviceDataEntry>()
  #frame: ReturnType<typeof setTimeout> | undefined = undefined

  constructor() {
    makeAutoObservable(
      this,
      {
        persisted: false,
        unsaved: false,
        data: observableShallow,
        alarmQueue: observableRef,
        getEntry: false,
        isAtWork: false,
      },
      { autoBind: true },
    )
  }

  /** What an earlier run knew may have changed since. */
  restored() {
    for (const deviceId of this.data.keys()) this.begin(deviceId)
  }

  resetAccount() {
    this.cleanData()
  }

  cleanData() {
    for (const map of [this.#links, this.#fresh, this.data]) map.clear()
    this.alarmQueue = []
  }

  /** For appliances that are no longer the user's. */
  forget(deviceIds: string[]) {
    for (const map of [this.#links, this.#fresh, this.data]) {
      for (const deviceId of deviceIds) map.delete(deviceId)
    }
  }

  // --- Reports

  /** The newest entry, also before it is shown. */
  getEntry(device: DeviceIdentity): DeviceDataEntry | undefined {
    return this.latest(getDeviceId(device))
  }

  /** Whether an appliance pulls, pours, heats or cleans just now; undefined until it has told what it does. */
  isAtWork(device: DeviceIdentity) {
    const entry = this.data.get(getDeviceId(device))
    if (entry && isAtWork(entry.data)) return true
    return entry?.loading === false ? false : undefined
  }

  /** The appliance has just been connected, and may have changed since it last told something. */
  begin(deviceId: string) {
    const { commands } = this.linkOf(deviceId)
    this.#links.set(deviceId, { told: {}, commands, answers: 0 })
    this.write(deviceId, { seen: lastKnown(this.latest(deviceId)), loading: true })
    this.show()
  }

  /** The appliance has acknowledged a request for its state: the report comes about now. */
  takeAnswer(deviceId: string) {
    const link = this.#links.get(deviceId)
    if (!link) return
    link.answers += 1
    this.write(deviceId)
    this.showSoon()
  }

  /** Lays a report over what the appliance has told since it was connected. */
  deviceReportData({ device, data: { data = {}, alerts, faults } }: DeviceReport) {
    if (!device) return
    const deviceId = getDeviceId(device)
    const link = this.linkOf(deviceId)
    const known = this.latest(deviceId)
    link.told = { ...link.told, ...data }
    link.commands = answered(link.commands, data)
    this.write(deviceId, {
      alerts: { ...known?.alerts, ...alerts },
      faults: { ...known?.faults, ...faults },
      updateTime: Date.now(),
    })
    this.showSoon()
  }

  private latest(deviceId: string) {
    return this.#fresh.get(deviceId) ?? this.data.get(deviceId)
  }

  private linkOf(deviceId: string) {
    const link = this.#links.get(deviceId) ?? { told: {}, commands: [], answers: 0 }
    this.#links.set(deviceId, link)
    return link
  }

  private write(deviceId: string, changes: Partial<DeviceDataEntry> = {}) {
    const { told, commands, answers } = this.linkOf(deviceId)
    const blank = { seen: {}, alerts: {}, faults: {}, updateTime: 0, loading: true }
    const { fromCmd, sourceData, ...entry } = { ...blank, ...this.latest(deviceId), ...changes }
    // At work an appliance reports a few values every second. Its full state has about as many as are known from
    // before; it may have become smaller, so each acknowledged request lowers the number that is expected.
    const isState = Object.keys(told).length * (1 + answers) > Object.keys(entry.seen).length
    this.#fresh.set(deviceId, {
      ...entry,
      data: withCommands(told, commands),
      loading: entry.loading && !(answers && isState),
      ...(changes.fromCmd && { fromCmd, sourceData }),
    })
  }

  private showSoon() {
    // Timers rest while an Android app is in the background; what controls a pump from outside goes on there.
    if (appLife.state() !== 'active') return this.show()
    this.#frame ??= setTimeout(this.show, FRAME)
  }

  private show() {
    clearTimeout(this.#frame)
    this.#frame = undefined
    this.data.merge(this.#fresh)
    this.#fresh.clear()
  }

  // --- Commands

  /** Shows what a command asks for before the appliance has answered; only a stop shows once it has stopped. */
  setDeviceDataInAdvance({ device, data }: { device: DeviceRecord; data: Values }): PendingCommand {
    const command = pendingCommand(device, data)
    const deviceId = getDeviceId(device)
    this.setCommands(deviceId, [...this.linkOf(deviceId).commands, command], data)
    return command
  }

  /** The appliance has taken a command. Once the answers to earlier ones are through, what it tells counts. */
  cancelDeviceCmdTimeout({ device, command }: { device: DeviceIdentity; command: PendingCommand }) {
    clearTimeout(command.timeoutHandle)
    const link = this.#links.get(getDeviceId(device))
    if (!link?.commands.includes(command)) return
    Object.assign(link, accepted(link, command))
    command.timeoutHandle = setTimeout(() => this.recoverDeviceData(device, command), LATE_ANSWER)
  }

  /**
   * A command has failed or had its time: what the appliance itself has told shows again. False when it has answered
   * the command meanwhile.
   */
  recoverDeviceData(device: DeviceIdentity, command: PendingCommand) {
    clearTimeout(command.timeoutHandle)
    const deviceId = getDeviceId(device)
    const commands = this.#links.get(deviceId)?.commands
    if (!commands?.includes(command)) return false
    this.setCommands(
      deviceId,
      commands.filter((one) => one !== command),
      command.data,
    )
    return true
  }

  private setCommands(deviceId: string, commands: PendingCommand[], sourceData: Values) {
    this.linkOf(deviceId).commands = commands
    this.write(deviceId, { fromCmd: true, sourceData, updateTime: Date.now() })
    this.show()
  }

  // --- Alarms

  pushAlarmInfoToQueue(alarms: AlarmInfo | AlarmInfo[]) {
    this.alarmQueue = [...this.alarmQueue, ...[alarms].flat()].sort(alramInfoSort)
  }

  delteAlarmInfo(alarm: AlarmInfo) {
    const place = this.alarmQueue.findIndex((entry) => isSameAlarm(entry, alarm))
    if (place < 0) return false
    this.alarmQueue = this.alarmQueue.filter((_, i) => i !== place)
    return true
  }

  // --- Logs

  /** One page of what the cloud has written down of a device. */
  async logRecord({
    device: { mac, productKey },
    size = 500,
    current = 0,
    startTime,
    endTime,
    dataPoints = [],
    logType = 1,
  }: LogQuery) {
    const answer = await logPage({ size, current, startTime, endTime, query: { logType, mac, productKey } })
    const records: Values[] | undefined = answer.success ? answer.data?.records : undefined
    if (!records) return answer
    const read = records.map((record) => ({ ...record, content: parsed(record.content) }))
    const isWanted = ({ content }: { content: Values }) =>
      !dataPoints.length || dataPoints.some(({ key, value }) => content[key] === value)
    return { ...answer, data: { ...answer.data, records: read.filter(isWanted) } }
  }
}

/** A record that can't be read is empty; the others of its page stay. */
function parsed(content: string): Values {
  try {
    return JSON.parse(content) ?? {}
  } catch {
    return {}
  }
}
