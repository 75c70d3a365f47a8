import { makeAutoObservable, type ObservableMap, observable, observableRef, observableShallow } from 'mobx'
import { appLife } from '@/platform/appLife'
import { alramInfoSort, isSameAlarm } from '@/services/device/alarms'
import { getDeviceId } from '@/services/device/identity'
import type { AlarmInfo, DeviceIdentity, DeviceRecord, DeviceReport } from '@/services/device/types'
import { logPage } from '@/services/rest/device'
import { CommandStack, type PendingCommand, pendingCommand } from './commands'

type Values = Record<string, any>

/** What is known of one device. An entry is replaced by every report, never changed. */
export interface DeviceDataEntry {
  data: Values
  alerts: Values
  faults: Values
  /** Milliseconds since 1970. */
  updateTime: number
  loading: boolean
  /** The latest change is a command's, which the device has not answered yet. */
  fromCmd?: boolean
  /** The values of that command. */
  sourceData?: Values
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
/** So long after a device has taken a command, a report may still be the answer to an earlier one. */
const LATE_ANSWER = 2000

/** The latest values, alerts and faults of every device. */
export class DeviceDataStore {
  readonly persisted = { data: 'map' } as const
  /** An appliance tells its password anew in every run. */
  readonly unsaved = ['password']

  /** By `deviceId`. Whoever reads one entry hears of that device alone. */
  data: ObservableMap<string, DeviceDataEntry> = observable.map({}, { deep: false })
  /** The most urgent first. */
  alarmQueue: AlarmInfo[] = []
  /** Commands on their way, by `deviceId`. */
  readonly cmdStack = new Map<string, CommandStack>()

  /** Entries that the next frame will show. */
  readonly #fresh = new Map<string, DeviceDataEntry>()
  #frame: ReturnType<typeof setTimeout> | undefined = undefined

  constructor() {
    makeAutoObservable(
      this,
      {
        persisted: false,
        unsaved: false,
        cmdStack: false,
        data: observableShallow,
        alarmQueue: observableRef,
        getEntry: false,
      },
      { autoBind: true },
    )
  }

  resetAccount() {
    this.cleanData()
    this.cmdStack.clear()
  }

  cleanData() {
    this.#fresh.clear()
    this.data.clear()
    this.alarmQueue = []
  }

  /** For devices that are no longer the user's. */
  forget(deviceIds: string[]) {
    for (const deviceId of deviceIds) {
      this.#fresh.delete(deviceId)
      this.data.delete(deviceId)
      // A command that fails later would bring some of it back.
      this.cmdStack.delete(deviceId)
    }
  }

  // --- Reports

  /** The newest entry, also before it is shown. */
  getEntry(device: DeviceIdentity): DeviceDataEntry | undefined {
    const deviceId = getDeviceId(device)
    return this.#fresh.get(deviceId) ?? this.data.get(deviceId)
  }

  /**
   * Lays a report over what is known. A command's values are shown at once, and stand over what the device still tells
   * of earlier ones; a device's are shown with the next frame.
   */
  deviceReportData({ device, data: report, fromCmd }: DeviceReport) {
    if (!device) return
    const deviceId = getDeviceId(device)
    const { alerts, faults } = report
    const stack = fromCmd ? undefined : this.cmdStack.get(deviceId)
    const data = stack ? stack.hear(report.data ?? {}) : report.data
    if (stack?.isEmpty) this.cmdStack.delete(deviceId)
    const known = this.getEntry(device)
    this.#fresh.set(deviceId, {
      data: { ...known?.data, ...data },
      alerts: { ...known?.alerts, ...alerts },
      faults: { ...known?.faults, ...faults },
      updateTime: Date.now(),
      loading: false,
      fromCmd,
      ...(fromCmd && { sourceData: data }),
    })
    // Timers rest while an Android app is in the background; what controls a pump from outside goes on there.
    if (fromCmd || appLife.state() !== 'active') return this.show()
    this.#frame ??= setTimeout(this.show, FRAME)
  }

  private show() {
    clearTimeout(this.#frame)
    this.#frame = undefined
    this.data.merge(this.#fresh)
    this.#fresh.clear()
  }

  // --- Commands

  /** Shows what a command asks for before the device has answered. */
  setDeviceDataInAdvance({ device, data }: { device: DeviceRecord; data: Values }): PendingCommand {
    const deviceId = getDeviceId(device)
    const stack = this.cmdStack.get(deviceId) ?? new CommandStack(this.getEntry(device)?.data)
    const command = pendingCommand(device, data)
    stack.add(command)
    this.cmdStack.set(deviceId, stack)
    this.deviceReportData({ device, data: { data }, fromCmd: true })
    return command
  }

  /** The device has taken a command. Once the answers to earlier ones are through, what it tells counts. */
  cancelDeviceCmdTimeout({ device, command }: { device: DeviceIdentity; command: PendingCommand }) {
    clearTimeout(command.timeoutHandle)
    this.cmdStack.get(getDeviceId(device))?.accept(command)
    command.timeoutHandle = setTimeout(() => this.recoverDeviceData(device, command), LATE_ANSWER)
  }

  /**
   * A command has failed: whatever no later one has changed becomes again what the device has told. False when nothing of
   * it was left.
   */
  recoverDeviceData(device: DeviceIdentity, command: PendingCommand) {
    clearTimeout(command.timeoutHandle)
    const deviceId = getDeviceId(device)
    const stack = this.cmdStack.get(deviceId)
    const data = stack?.takeBack(command) ?? {}
    if (stack?.isEmpty) this.cmdStack.delete(deviceId)
    const isLeft = Object.keys(data).length > 0
    if (isLeft) this.deviceReportData({ device, data: { data }, fromCmd: true })
    return isLeft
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
