import { compareStructural } from 'mobx'
import type { DeviceIdentity, SdkResult } from '@/services/device/types'
import { isThirdCloud } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'

type Values = Record<string, any>

/** A command whose values are shown though the device has not confirmed them. */
export interface PendingCommand {
  /** The values that neither a report nor a later command has settled. */
  data: Values
  /** The device has told other values than these since. */
  contradicted?: boolean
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
  const command: PendingCommand = { data: { ...data }, timedOut: new Promise(() => {}) }
  if (seconds) {
    command.timedOut = new Promise((resolve) => {
      command.timeoutHandle = setTimeout(() => resolve({ success: false }), seconds * 1000)
    })
  }
  return command
}

/** The commands of one device that are on trial, and what stands when they fail. */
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

  /** These values are certain: the commands up to the given one, or all, have no say in them any more. */
  settle(values: Values, last?: PendingCommand) {
    const end = last ? this.commands.indexOf(last) + 1 : this.commands.length
    Object.assign(this.cacheData, values)
    for (const command of this.commands.slice(0, end)) {
      for (const name of Object.keys(values)) {
        if (!(name in command.data)) continue
        if (!last && !compareStructural(command.data[name], values[name])) command.contradicted = true
        delete command.data[name]
      }
    }
    this.commands = this.commands.filter(({ data }) => Object.keys(data).length)
  }

  /** Drops a command that failed; returns what stands in place of its values. */
  takeBack(failed: PendingCommand): Values {
    if (!this.commands.includes(failed)) return {}
    this.commands = this.commands.filter((command) => command !== failed)
    const standing = Object.assign({}, this.cacheData, ...this.commands.map(({ data }) => data))
    return Object.fromEntries(Object.keys(failed.data).map((name) => [name, standing[name]]))
  }
}
