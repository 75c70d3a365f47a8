import { compareStructural } from 'mobx'
import type { DeviceIdentity, SdkResult } from '@/services/device/types'
import { isThirdCloud } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'

type Values = Record<string, any>

/** A command whose values are shown though the device has not told them yet. */
export interface PendingCommand {
  /** What neither a report has told nor a later command has changed. */
  data: Values
  /** The names of those for which the device has told something else since. */
  denied: Set<string>
  timeoutHandle?: ReturnType<typeof setTimeout>
  /** Ends as a failure when the device takes too long to answer. */
  timedOut: Promise<SdkResult>
}

/** In seconds; products may give their own. */
const LONGEST_ANSWER = 10

/** Devices that sleep, and those behind another maker's cloud, may take as long as they like. */
function longestAnswer({ productKey }: DeviceIdentity) {
  const product = getItemForPk(productKey)
  if (product?.isLowPower || isThirdCloud(product)) return undefined
  return Number(product?.timeoutWaitForAck) || LONGEST_ANSWER
}

export function pendingCommand(device: DeviceIdentity, data: Values): PendingCommand {
  const seconds = longestAnswer(device)
  const command: PendingCommand = { data: { ...data }, denied: new Set(), timedOut: new Promise(() => {}) }
  if (seconds) {
    command.timedOut = new Promise((resolve) => {
      command.timeoutHandle = setTimeout(() => resolve({ success: false }), seconds * 1000)
    })
  }
  return command
}

/** The commands of one device that it has not answered by a report, and what stands without them. */
export class CommandStack {
  /** The device's values as they are without these commands. */
  readonly cacheData: Values
  private commands: PendingCommand[] = []

  constructor(data: Values = {}) {
    this.cacheData = { ...data }
  }

  get isEmpty() {
    return !this.commands.length
  }

  add(command: PendingCommand) {
    this.commands.push(command)
  }

  /** Takes what the device tells, and returns what is to show: an answer to an earlier command changes nothing. */
  hear(values: Values): Values {
    Object.assign(this.cacheData, values)
    const shown = { ...values }
    for (const [name, value] of Object.entries(values)) {
      const asking = this.commands.filter(({ data }) => name in data)
      const answered = asking.findIndex(({ data }) => compareStructural(data[name], value))
      for (const { data } of asking.splice(0, answered + 1)) delete data[name]
      for (const { data, denied } of asking) {
        denied.add(name)
        shown[name] = data[name]
      }
    }
    this.dropSettled()
    return shown
  }

  /** The device has taken a command: its values are certain, unless the device says otherwise. */
  accept({ data, denied }: PendingCommand) {
    for (const name of Object.keys(data)) {
      if (!denied.has(name)) this.cacheData[name] = data[name]
      for (const earlier of this.commands) {
        if (earlier.data === data) break
        delete earlier.data[name]
      }
    }
    this.dropSettled()
  }

  /** Drops a command that has failed or had its time; returns what stands in place of its values. */
  takeBack(ended: PendingCommand): Values {
    if (!this.commands.includes(ended)) return {}
    this.commands = this.commands.filter((command) => command !== ended)
    const standing = Object.assign({}, this.cacheData, ...this.commands.map(({ data }) => data))
    return Object.fromEntries(Object.keys(ended.data).map((name) => [name, standing[name]]))
  }

  private dropSettled() {
    this.commands = this.commands.filter(({ data }) => Object.keys(data).length)
  }
}
