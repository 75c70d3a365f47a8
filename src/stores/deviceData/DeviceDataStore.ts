import { makeAutoObservable, type ObservableMap, observable, observableRef, observableShallow } from 'mobx'
import { appLife } from '@/platform/appLife'
import { alramInfoSort, isSameAlarm } from '@/services/device/alarms'
import { getDeviceId } from '@/services/device/identity'
import type { AlarmInfo, DeviceIdentity, DeviceRecord, DeviceReport } from '@/services/device/types'
import { isAtWork } from '@/services/device/work'
import { logPage } from '@/services/rest/device'
import {
  type PendingCommand,
  pendingCommand,
  withAcknowledged,
  withCommands,
  withoutReported,
} from './commands'

type Values = Record<string, any>

/** The latest data of one appliance. Every report replaces the entry. */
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

/** All values that an appliance has ever reported: for cards and widgets, which also show appliances out of reach. */
export const lastKnown = (entry?: DeviceDataEntry): Values => ({ ...entry?.seen, ...entry?.data })

/** Reports and commands since an appliance was connected. */
interface Link {
  reported: Values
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

/** Milliseconds within which reports are shown together, so that they cause only one render. */
const FRAME = 16
/** Milliseconds after an accepted command in which a report may still answer an earlier one. */
const LATE_ANSWER = 2000

/** The latest values, alerts and faults of every appliance. */
export class DeviceDataStore {
  readonly persisted = { data: 'map' } as const
  /** Never stored: an appliance reports its password again in every run. */
  readonly unsaved = ['password']

  /** By `deviceId`. Reading an entry observes only that appliance. */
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

  /** Marks the stored values as outdated: they may have changed since the last run. */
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

  /** Removes the data of appliances that are no longer the user's. */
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

  /** Whether an appliance pumps, pours, heats or cleans now; undefined until it has reported its state. */
  isAtWork(device: DeviceIdentity) {
    const entry = this.data.get(getDeviceId(device))
    if (entry && isAtWork(entry.data)) return true
    return entry?.loading === false ? false : undefined
  }

  /** Called when an appliance has been connected: its earlier values may be outdated. */
  begin(deviceId: string) {
    const { commands } = this.linkOf(deviceId)
    this.#links.set(deviceId, { reported: {}, commands, answers: 0 })
    this.write(deviceId, { seen: lastKnown(this.latest(deviceId)), loading: true })
    this.show()
  }

  /** Called when an appliance has acknowledged a request for its state, which it reports at about the same time. */
  takeAnswer(deviceId: string) {
    const link = this.#links.get(deviceId)
    if (!link) return
    link.answers += 1
    this.write(deviceId)
    this.showSoon()
  }

  /** Merges a report into the values that the appliance has reported since it was connected. */
  deviceReportData({ device, data: { data = {}, alerts, faults } }: DeviceReport) {
    if (!device) return
    const deviceId = getDeviceId(device)
    const link = this.linkOf(deviceId)
    const known = this.latest(deviceId)
    link.reported = { ...link.reported, ...data }
    link.commands = withoutReported(link.commands, data)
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
    const link = this.#links.get(deviceId) ?? { reported: {}, commands: [], answers: 0 }
    this.#links.set(deviceId, link)
    return link
  }

  private write(deviceId: string, changes: Partial<DeviceDataEntry> = {}) {
    const { reported, commands, answers } = this.linkOf(deviceId)
    const blank = { seen: {}, alerts: {}, faults: {}, updateTime: 0, loading: true }
    const { fromCmd, sourceData, ...entry } = { ...blank, ...this.latest(deviceId), ...changes }
    // At work an appliance reports a few values every second. Its full state has about as many as are known from
    // before; it may have become smaller, so each acknowledged request lowers the number that is expected.
    const isState = Object.keys(reported).length * (1 + answers) > Object.keys(entry.seen).length
    this.#fresh.set(deviceId, {
      ...entry,
      data: withCommands(reported, commands),
      loading: entry.loading && !(answers && isState),
      ...(changes.fromCmd && { fromCmd, sourceData }),
    })
  }

  private showSoon() {
    // Android pauses timers while the app is in the background, where a pump's overlay still needs its data.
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

  /** Shows the values of a command immediately, except for a stop, which shows once the appliance has reported it. */
  setDeviceDataInAdvance({ device, data }: { device: DeviceRecord; data: Values }): PendingCommand {
    const command = pendingCommand(device, data)
    const deviceId = getDeviceId(device)
    this.setCommands(deviceId, [...this.linkOf(deviceId).commands, command], data)
    return command
  }

  /** Called when an appliance has accepted a command. A little later its reported values show again. */
  cancelDeviceCmdTimeout({ device, command }: { device: DeviceIdentity; command: PendingCommand }) {
    clearTimeout(command.timeoutHandle)
    const link = this.#links.get(getDeviceId(device))
    if (!link?.commands.includes(command)) return
    Object.assign(link, withAcknowledged(link, command))
    command.timeoutHandle = setTimeout(() => this.recoverDeviceData(device, command), LATE_ANSWER)
  }

  /**
   * Drops a command that has failed or timed out, so that the reported values show again. Returns false if the
   * appliance has answered it meanwhile.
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

  /** One page of a device's log in the cloud. */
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
    const read = records.map((record) => ({ ...record, content: parse(record.content) }))
    const isWanted = ({ content }: { content: Values }) =>
      !dataPoints.length || dataPoints.some(({ key, value }) => content[key] === value)
    return { ...answer, data: { ...answer.data, records: read.filter(isWanted) } }
  }
}

/** Returns an empty object for an invalid record, so that the rest of the page can still be used. */
function parse(content: string): Values {
  try {
    return JSON.parse(content) ?? {}
  } catch {
    return {}
  }
}
